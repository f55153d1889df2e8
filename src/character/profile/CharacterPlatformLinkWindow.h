#pragma once
#include "character/profile/CharacterPlatformLinkTile.h"
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// A platform's account that was linked has a hero already. The player keeps that one or the one who plays,
// and the client logs in again.
class CharacterPlatformLinkWindow : public WindowsMain {
 public:
  // None while no hero plays: the linked one is then kept without a question.
  static CharacterPlatformLinkWindow* New(WindowGenerator& windows, std::shared_ptr<CharacterData> linkedData,
                                          int platform);
  void LoadDetails(std::shared_ptr<CharacterData> linkedData, int platform);

  void OnClose() override;  // asks first
  void Dispose();           // doesn't
  void Enable() override;
  void Disable() override;
  void UpdateSortingLayers(int order) override;

  // None for the id of neither.
  const CharacterData* GetSelectedDataFromID(int charID) const;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  const CharacterData* GetOtherDataFromID(int charID) const;

 private:
  CharacterPlatformLinkTile* NewTile(std::shared_ptr<CharacterData> hero, Object* place);
  void OnTileSelect(CharacterPlatformLinkTile* tile) { DoConfirmSelect(tile->characterData()); }
  void DoConfirmSelect(const CharacterData& selected);
  const CharacterData& OtherThan(const CharacterData& hero) const;

  std::shared_ptr<CharacterData> _currentData, _linkedData;
  int _platform = 0;
  std::vector<Ref<CharacterPlatformLinkTile>> tiles;
  Ref<Object> placeholderCurrent, placeholderLinked, tilePrefab;

  COMPONENT(CharacterPlatformLinkWindow, WindowsMain, placeholderCurrent, placeholderLinked, tilePrefab)
};

}  // namespace stelmaran
