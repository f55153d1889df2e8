#include "engine/system/Clipboard.h"

#include <SDL.h>

namespace engine {

std::string Clipboard::Text() {
  std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
  return text ? text.get() : "";
}

void Clipboard::SetText(const std::string& text) { SDL_SetClipboardText(text.c_str()); }

}  // namespace engine
