#include "ui/menu/tiles/FeatureTile.h"

#include "companions/familiars/FamiliarsWindow.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "session/Project.h"
#include "social/friends/FriendWindow.h"
#include "startup/GameData.h"
#include "startup/heroes/HeroSelectWindow.h"
#include "store/daily/DailyQuestsWindow.h"
#include "store/videos/AdWindow.h"
#include "ui/hero/character/CharacterWindow.h"
#include "ui/menu/settings/GameSettingsWindow.h"

namespace stelmaran {

namespace {

struct TileFeature {
  std::string_view tile, label;
  int requirement;
  void (*open)(Project& project, WindowGenerator& windows);  // none where the class decides
};

void OpenDailyQuests(Project&, WindowGenerator& windows) {
  if (!windows.HasDialogByClass("DailyQuestsWindow")) windows.NewDailyQuestsWindow();
}

using Needs = GameRequirement;
constexpr int needsNothing = -1;

// clang-format off
const TileFeature tileFeatures[] = {
    {"MenuInterfaceAdTile", "ad_instance_name", Needs::TYPE_AD, [](auto&, auto& windows) { windows.NewAdWindow(); }},
    {"MenuInterfaceBoostersTile", "ui_btn_nbpz", Needs::TYPE_SHOP, [](auto&, auto& windows) { windows.ShowBoosters(); }},
    {"MenuInterfaceBrawlTile", "ui_brawl_short", Needs::TYPE_BRAWL, [](auto& project, auto&) { project.ShowBrawlWindow(); }},
    {"MenuInterfaceCharacterTile", "ui_player", needsNothing, [](auto&, auto& windows) { windows.NewCharacterWindow(); }},
    {"MenuInterfaceChatTile", "ui_chat", Needs::TYPE_CHAT, nullptr},
    {"MenuInterfaceCraftTile", "ui_smelter", Needs::TYPE_CRAFT, nullptr},
    {"MenuInterfaceDailyQuestTile", "daily_quest_plural_name", Needs::TYPE_DAILY_QUESTS, OpenDailyQuests},
    {"MenuInterfaceFamiliarTile", "item_type_6_plural_name", Needs::TYPE_FAMILIARS, [](auto&, auto& windows) { windows.NewFamiliarsWindow(); }},
    {"MenuInterfaceFishingTile", "ui_fishing", Needs::TYPE_FISHING, [](auto& project, auto&) { project.ShowFishingWindow(); }},
    {"MenuInterfaceFriendsTile", "ui_friends", Needs::TYPE_FRIENDS, [](auto&, auto& windows) { windows.NewFriendWindow(); }},
    {"MenuInterfaceGuildTile", "ui_guild", Needs::TYPE_GUILD, [](auto& project, auto&) { project.ShowGuildWindow(); }},
    {"MenuInterfaceNBPTile", "ui_nbp", Needs::TYPE_NBP_UNLOCK, [](auto&, auto& windows) { windows.ShowNBP(); }},
    {"MenuInterfaceNBPZTile", "ui_btn_nbpz", Needs::TYPE_SHOP, [](auto&, auto& windows) { windows.ShowNBPZ(); }},
    {"MenuInterfacePembroltTile", "ui_pembrolt", Needs::TYPE_PEMBROLT, [](auto&, auto&) { HeroSelectWindow::OpenWindow(); }},
    {"MenuInterfacePvPTile", "event_type_1_short_name", Needs::TYPE_PVP, [](auto& project, auto&) { project.ShowPvPWindow(); }},
    {"MenuInterfaceQuestTile", "ui_quest", Needs::TYPE_QUEST, [](auto& project, auto&) { project.ShowZoneWindow(); }},
    {"MenuInterfaceRaidTile", "ui_raid", Needs::TYPE_RAID, [](auto& project, auto&) { project.ShowRaidWindow(); }},
    {"MenuInterfaceSettingsTile", "ui_settings", Needs::TYPE_SETTINGS, [](auto&, auto& windows) { windows.NewGameSettingsWindow(); }},
    {"MenuInterfaceShopTile", "ui_shop", Needs::TYPE_SHOP, [](auto& project, auto&) { project.ShowShopWindow(); }},
};
// clang-format on

const TileFeature& FeatureOf(const FeatureTile& tile) {
  auto found = std::ranges::find(tileFeatures, tile.type().name, &TileFeature::tile);
  if (found == std::end(tileFeatures)) throw std::logic_error(fmt::format("{} has no row", tile.type().name));
  return *found;
}

}  // namespace

void FeatureTile::Create() {
  auto& feature = FeatureOf(*this);
  LoadDetails(Language::GetString(feature.label), VariableBook::GetGameRequirement(feature.requirement));
}

void FeatureTile::DoUpdate() {
  bool wasThere = available();
  IsUnlocked() && IsWanted() ? EnableButton() : DisableButton();
  UpdateBadges();
  if (available() != wasThere) CHANGE.Raise();
}

void FeatureTile::DoClick() {
  auto& root = GameData::instance();
  FeatureOf(*this).open(*root.PROJECT, *root.windowGenerator);
}

void FeatureTile::UpdateOn(std::initializer_list<std::string_view> heroEvents) {
  for (auto event : heroEvents) hero().AddListener(event, this, &FeatureTile::DoUpdate);
}

Character& FeatureTile::hero() { return *Character::Playing(); }

}  // namespace stelmaran
