/*
 * Loads the interface's version of a figure and parks it out of view, SPACE further along each
 * time so that figures don't share a spot.
 */
#include "ui/framework/widgets/effects/AnimationToUI.h"

#include "assets/AssetLoader.h"

namespace stelmaran {

using namespace engine;

Object* AnimationToUI::GetImageForAsset(std::string_view path) {
  constexpr float OUT_OF_SIGHT = 100'000;
  std::string url(path);
  // A path without a slash is loaded as it is.
  if (auto slash = url.rfind('/'); slash != url.npos)
    url.replace(slash, 1, fmt::format("{}{}", UI_FOLDER, UI_PREFIX));
  Log::Error(url);
  Object* figure = AssetLoader::GetGameObjectAsset(url);
  if (figure) figure->SetPosition({OUT_OF_SIGHT + SPACE * float(count++), OUT_OF_SIGHT, 0});
  return figure;
}

}  // namespace stelmaran
