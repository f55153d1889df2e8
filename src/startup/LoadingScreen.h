#pragma once
#include "startup/GameData.h"
#include "startup/Main.h"

namespace stelmaran {

// The loading window, for what is no stage of the way in. Nothing shows where there is none.
inline void ShowLoading(const std::string& text = "") {
  if (auto& main = GameData::instance().main) main->ShowLoading(text);
}
inline void HideLoading() {
  if (auto& main = GameData::instance().main) main->HideLoading();
}
inline bool IsLoading() {
  auto& main = GameData::instance().main;
  return main && main->isLoading();
}

}  // namespace stelmaran
