/*
 * Passes the text field to SDL and turns its text input on and off.
 */
#include "engine/system/ScreenKeyboard.h"

#include <SDL.h>

namespace engine {

void ScreenKeyboard::Show(const Rect& field) {
  SDL_Rect rect{int(field.x), int(field.y), int(field.width), int(field.height)};
  SDL_SetTextInputRect(&rect);
  SDL_StartTextInput();
}

void ScreenKeyboard::Hide() { SDL_StopTextInput(); }

bool ScreenKeyboard::IsVisible() {
  SDL_Window* window = SDL_GetKeyboardFocus();
  // A height from the platform is enough; otherwise SDL is asked, which needs a focused window.
  return Height() > 0 || (window && SDL_IsScreenKeyboardShown(window));
}

}  // namespace engine
