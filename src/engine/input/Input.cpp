#include "engine/input/Input.h"

#include <SDL.h>

#include <deque>

#include "engine/input/Pointers.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Loop.h"
#include "engine/system/Screen.h"

namespace engine {

namespace {

struct KeyState {
  std::string name;
  bool held = false, pressed = false, released = false;
};

std::vector<SDL_Event> script;
std::deque<SDL_Event> waiting;
std::vector<KeyState> keys;  // those that did something lately
bool scriptHoldsControl = false;
std::vector<Stroke> strokes;
std::vector<Finger> fingers;
Vector2 point;
bool buttons[3];

constexpr std::string_view controls[] = {"Left Ctrl", "Right Ctrl", "Left GUI", "Right GUI"};
constexpr Uint8 sdlButtons[] = {SDL_BUTTON_LEFT, SDL_BUTTON_RIGHT, SDL_BUTTON_MIDDLE};

const KeyState* FindKey(std::string_view name) {
#ifdef CHECKED
  assert(SDL_GetKeyFromName(std::string(name).c_str()) != SDLK_UNKNOWN && "no key of that name");
#endif
  auto key = std::find_if(keys.begin(), keys.end(), [&](auto& k) { return k.name == name; });
  return key == keys.end() ? nullptr : &*key;
}

// Where it types no Latin letter, a key goes by the one that an English keyboard has there: so W walks on a
// Russian one, and Ctrl with V pastes.
const char* NameOf(const SDL_Keysym& key) {
  bool hasLetter = key.scancode >= SDL_SCANCODE_A && key.scancode <= SDL_SCANCODE_Z;
  bool typesLatin = key.sym >= SDLK_a && key.sym <= SDLK_z;
  return hasLetter && !typesLatin ? SDL_GetScancodeName(key.scancode) : SDL_GetKeyName(key.sym);
}

void TakeKey(const SDL_KeyboardEvent& event) {
  std::string name = NameOf(event.keysym);
  if (name == "AC Back") name = "Escape";  // a phone's back key
  auto key = std::find_if(keys.begin(), keys.end(), [&](auto& k) { return k.name == name; });
  if (key == keys.end()) key = keys.insert(key, {name});
  bool down = event.type == SDL_KEYDOWN;
  if (down && !event.repeat) key->pressed = true;
  if (!down) key->released = true;
  key->held = down;
  if (!down) return;
  // AltGr, with which letters like "ą" are typed, may come as Ctrl and the right Alt.
  bool control = event.keysym.mod & (KMOD_CTRL | KMOD_GUI) && !(event.keysym.mod & KMOD_RALT);
  strokes.push_back({.key = name,
                     .shift = bool(event.keysym.mod & KMOD_SHIFT),
                     .control = control,
                     .repeated = bool(event.repeat)});
  if (name == "Escape") Pointers::CancelDrags();
}

// Ctrl with a letter of another script types it, too, right behind the key. What an input method hands over
// while Ctrl is held is meant.
void TakeText(const char* text) {
  bool isShortcut = !strokes.empty() && strokes.back().control &&
                    std::ranges::find(controls, strokes.back().key) == std::end(controls);
  if (!isShortcut) strokes.push_back({.text = text});
}

// The system counts from the upper left in its own units, which may be larger than pixels. A script has no
// window.
Vector2 ToScreen(float x, float y, Uint32 window) {
  Vector2 screen = Screen::Size(), size = screen;
  if (SDL_Window* known = SDL_GetWindowFromID(window)) {
    int width = 1, height = 1;
    SDL_GetWindowSize(known, &width, &height);
    size = {float(width), float(height)};
  }
  return {x / size.x * screen.x, (1 - y / size.y) * screen.y};
}

void TakeFinger(const SDL_TouchFingerEvent& event) {
  Vector2 at = Vector2(event.x, 1 - event.y) * Screen::Size();
  auto finger =
      std::find_if(fingers.begin(), fingers.end(), [&](auto& f) { return f.systemId == event.fingerId; });
  if (finger == fingers.end()) {
    int number = 1;
    for (auto& other : fingers) number = std::max(number, other.pointer + 1);
    finger = fingers.insert(finger, {Finger::Began, number, event.fingerId, at, {}});
  }
  finger->delta += at - finger->point;
  finger->point = point = at;
  if (event.type == SDL_FINGERMOTION && finger->phase == Finger::Still) finger->phase = Finger::Moved;
  if (event.type == SDL_FINGERUP) finger->phase = Finger::Ended;
  auto kind = event.type == SDL_FINGERDOWN ? PointerAction::Press
              : event.type == SDL_FINGERUP ? PointerAction::Release
                                           : PointerAction::Move;
  Pointers::Handle({.kind = kind, .pointer = finger->pointer, .point = at});
}

void TakeButton(const SDL_MouseButtonEvent& event) {
  auto known = std::find(std::begin(sdlButtons), std::end(sdlButtons), event.button);
  if (known == std::end(sdlButtons)) return;
  auto button = PointerButton(known - sdlButtons);
  bool down = event.type == SDL_MOUSEBUTTONDOWN;
  buttons[int(button)] = down;
  point = ToScreen(event.x + 0.5f, event.y + 0.5f, event.windowID);
  Pointers::Handle({down ? PointerAction::Press : PointerAction::Release, 0, button, point});
}

void TakeWindow(const SDL_WindowEvent& event) {
  if (event.event == SDL_WINDOWEVENT_FOCUS_LOST) Pointers::CancelDrags();
  bool held = std::find(std::begin(buttons), std::end(buttons), true) != std::end(buttons);
  if (event.event == SDL_WINDOWEVENT_LEAVE && !held) Pointers::Handle({.point = {-1, -1}});
}

// Fingers report themselves, also those that a mouse plays.
bool IsFinger(Uint32 mouse) {
  return mouse == SDL_TOUCH_MOUSEID || SDL_GetHintBoolean(SDL_HINT_MOUSE_TOUCH_EVENTS, SDL_FALSE);
}

void Take(const SDL_Event& event) {
  switch (event.type) {
    case SDL_KEYDOWN:
    case SDL_KEYUP:
      return TakeKey(event.key);
    case SDL_TEXTINPUT:
      return TakeText(event.text.text);
    case SDL_MOUSEMOTION:
      if (IsFinger(event.motion.which)) return;
      point = ToScreen(event.motion.x + 0.5f, event.motion.y + 0.5f, event.motion.windowID);
      return Pointers::Handle({.kind = PointerAction::Move, .point = point});
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      if (!IsFinger(event.button.which)) TakeButton(event.button);
      return;
    case SDL_MOUSEWHEEL:
      return Pointers::Handle({.kind = PointerAction::Wheel,
                               .point = point,
                               .wheel = {event.wheel.preciseX, event.wheel.preciseY}});
    case SDL_FINGERDOWN:
    case SDL_FINGERUP:
    case SDL_FINGERMOTION:
      return TakeFinger(event.tfinger);
    case SDL_WINDOWEVENT:
      TakeWindow(event.window);
      [[fallthrough]];
    default:
      Input::Others().Raise(event);
  }
}

void BeginFrame() {
  std::erase_if(keys, [](auto& key) { return !key.held; });
  for (auto& key : keys) key.pressed = key.released = false;
  strokes.clear();
  std::erase_if(fingers, [](auto& finger) { return finger.phase == Finger::Ended; });
  for (auto& finger : fingers) finger.phase = Finger::Still, finger.delta = {};
}

// A press that follows a click waits for the next frame, and so meets what that click has opened: however
// slow the frames are, a double click opens nothing twice. Tab has a frame for itself, so that the letters
// before and after it each reach their own field.
void TakeWaiting() {
  bool postpone = Pointers::ArePressesPostponed(), tabbed = false;
  while (!waiting.empty()) {
    SDL_Event event = waiting.front();
    if (postpone && (event.type == SDL_MOUSEBUTTONDOWN || event.type == SDL_FINGERDOWN)) return;
    bool typed = event.type == SDL_KEYDOWN || event.type == SDL_TEXTINPUT;
    bool tabs = event.type == SDL_KEYDOWN && event.key.keysym.sym == SDLK_TAB;
    if (typed && (tabbed || (tabs && !strokes.empty()))) return;
    tabbed |= tabs;
    postpone |= event.type == SDL_MOUSEBUTTONUP || event.type == SDL_FINGERUP;
    waiting.pop_front();
    Lifecycle::Guard([&] { Take(event); });
  }
}

void LookAtPointers() {
  BeginFrame();
  for (SDL_Event event; SDL_PollEvent(&event);) waiting.push_back(event);
  std::ranges::copy(std::exchange(script, {}), std::back_inserter(waiting));
  TakeWaiting();
  Pointers::Refresh();
}

[[maybe_unused]] const bool inputJoined = (Loop::Input().Add(&forever, LookAtPointers), true);

}  // namespace

bool Input::IsKeyHeld(std::string_view key) {
  auto* state = FindKey(key);
  return state && state->held;
}
bool Input::IsKeyPressed(std::string_view key) {
  auto* state = FindKey(key);
  return state && state->pressed;
}
bool Input::IsControlHeld() {
  return std::ranges::any_of(controls, [](auto key) { return IsKeyHeld(key) || IsKeyPressed(key); });
}
bool Input::IsKeyReleased(std::string_view key) {
  auto* state = FindKey(key);
  return state && state->released;
}
std::span<const Stroke> Input::Strokes() { return strokes; }
Vector2 Input::Point() { return point; }
bool Input::IsButtonHeld(PointerButton button) { return buttons[int(button)]; }
std::span<const Finger> Input::Fingers() { return fingers; }

Event<const SDL_Event&>& Input::Others() {
  static Event<const SDL_Event&> others;
  return others;
}

void Input::Reset() {
  scriptHoldsControl = false;
  script.clear();
  waiting.clear();
  keys.clear();
  strokes.clear();
  fingers.clear();
  std::fill(std::begin(buttons), std::end(buttons), false);
  Pointers::Reset();
}

// ---- the script

namespace {

Vector2 scriptPoint;  // where the scripted mouse will be

// The pixel that holds the point, rows from the top.
template <class MouseEvent>
void PutPoint(MouseEvent& event) {
  event.x = int(std::floor(scriptPoint.x));
  event.y = int(std::ceil(Screen::Size().y - scriptPoint.y)) - 1;
}

void PushButton(Uint32 type, PointerButton button) {
  SDL_Event event{.type = type};
  event.button.button = sdlButtons[int(button)];
  PutPoint(event.button);
  script.push_back(event);
}

void PushKey(Uint32 type, std::string_view key) {
  SDL_Event event{.type = type};
  event.key.keysym.sym = SDL_GetKeyFromName(std::string(key).c_str());
  assert(event.key.keysym.sym != SDLK_UNKNOWN && "no key of that name");
  if (key.ends_with("Ctrl")) scriptHoldsControl = type == SDL_KEYDOWN;
  event.key.keysym.mod = scriptHoldsControl ? KMOD_LCTRL : KMOD_NONE;
  script.push_back(event);
}

}  // namespace

void Input::MoveTo(Vector2 to) {
  scriptPoint = to;
  SDL_Event event{.type = SDL_MOUSEMOTION};
  PutPoint(event.motion);
  script.push_back(event);
}
void Input::Press(PointerButton button) { PushButton(SDL_MOUSEBUTTONDOWN, button); }
void Input::Release(PointerButton button) { PushButton(SDL_MOUSEBUTTONUP, button); }

void Input::Wheel(Vector2 steps) {
  SDL_Event event{.type = SDL_MOUSEWHEEL};
  event.wheel.preciseX = steps.x;
  event.wheel.preciseY = steps.y;
  script.push_back(event);
}

void Input::Touch(int finger, Finger::Phase phase, Vector2 at) {
  constexpr Uint32 types[] = {SDL_FINGERDOWN, SDL_FINGERMOTION, SDL_FINGERMOTION, SDL_FINGERUP};
  SDL_Event event{.type = types[phase]};
  event.tfinger.fingerId = finger;
  event.tfinger.x = at.x / Screen::Size().x;
  event.tfinger.y = 1 - at.y / Screen::Size().y;
  script.push_back(event);
}

void Input::KeyDown(std::string_view key) { PushKey(SDL_KEYDOWN, key); }
void Input::KeyUp(std::string_view key) { PushKey(SDL_KEYUP, key); }
void Input::Key(std::string_view key) {
  KeyDown(key);
  KeyUp(key);
}

// As the system does, a few letters at a time, and never half of one.
void Input::Type(std::string_view text) {
  while (!text.empty()) {
    SDL_Event event{.type = SDL_TEXTINPUT};
    size_t length = std::min(text.size(), sizeof event.text.text - 1);
    while (length < text.size() && (text[length] & 0xC0) == 0x80) --length;
    text.copy(event.text.text, length);
    script.push_back(event);
    text.remove_prefix(length);
  }
}

}  // namespace engine
