#pragma once
#include "engine/scene/Object.h"

// What a player sees, for those who play in a player's place. Boxes and points are pixels of the screen.
namespace driver {

using engine::Object;
using engine::Rect;
using engine::Vector2;

// "MarketWindow/marketList/=Cheese/buyBtn": each part lies somewhere below the one before it, and the newest
// of several is meant. "=Cheese" is what shows that text or the picture of that name; what follows it may
// also lie beside it, in its row. "row[2]" is the second of them in reading order.
Object* Find(std::string_view path);
std::vector<Object*> ActiveObjects();
std::string PathOf(const Object& object);  // its window and its name, for messages

Rect WholeScreen();
Rect ToScreen(const Object& object, Rect world);  // nothing if no camera shows it there
Rect ScreenBox(const Object& object);
Rect ClipOf(const Object& object);  // what the lists and masks around it let through
Object* TopAt(Vector2 point);
// Where the pointer meets it: in its middle if it can.
std::optional<Vector2> PointOn(const Object& object);
bool TakesInput(const Object& object);  // its window is at rest and enabled

std::string ScreenSays();

}  // namespace driver
