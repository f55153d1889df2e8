// Enemies and familiars in all their movements: `./play --open Figures`.
#include "assets/AssetLoader.h"
#include "assets/SWFAsset.h"
#include "engine/draw/Canvas.h"
#include "ui/framework/Sample.h"
#include "ui/framework/WindowGenerator.h"

using namespace stelmaran;

namespace {

// Shows six kinds of figures in two rows, each repeating one movement. The second row goes through
// the labels backwards, so a kind never shows the same one twice: the wolf has "idle" at i = 0 and
// "attack2" at i = 6, the goblin "walk" and "attack1".
const Sample figures{
    "Figures", [](WindowGenerator& windows) {
      constexpr std::string_view kinds[] = {"wolf",   "goblin",         "lich",
                                            "treant", "fire_elemental", "storm_dragon"};
      constexpr std::string_view labels[] = {"idle", "walk", "hit", "jump", "attack1", "attack2"};
      for (int i = 0; i < 12; ++i) {
        auto* figure = AssetLoader::GetGameObjectAsset(AssetURL::NPC, kinds[i % 6], windows.canvas.get());
        figure->SetLocalPosition({-330.f + i % 6 * 132, i < 6 ? 40.f : -160.f, 0});
        figure->SetLocalScale({3, 3, 1});
        auto* group = figure->Add<engine::SortingGroup>();
        group->sortingLayer = "UI";
        group->sortingOrder = 1;
        auto* asset = figure->Add<SWFAsset>();
        std::string label(labels[i < 6 ? i : 11 - i]);
        asset->PlayAnimation(label);
        // Starts the movement over whenever it ends. The label is captured by value, as the local
        // one is gone after this round of the loop.
        asset->ANIMATION_END.Add(asset, [asset, label](SWFAsset*) { asset->PlayAnimation(label); });
      }
    }};

}  // namespace
