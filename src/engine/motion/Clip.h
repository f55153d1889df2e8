#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/motion/Easing.h"
#include "engine/scene/Argument.h"

namespace pugi {
class xml_node;
}

namespace engine {

// What a clip can move of an object. X and Y are what a layout's `at` gives; a turn is in degrees, about z
// unless it says otherwise; the colors, alpha and sprite belong to the first component that shows such a
// member.
enum class Property { X, Y, Z, TurnX, TurnY, Turn, ScaleX, ScaleY, Red, Green, Blue, Alpha, Active, Sprite };
constexpr std::string_view EnumNames(Property) {
  return "x y z turnX turnY turn scaleX scaleY red green blue alpha active sprite";
}

struct Key {
  float time;
  float value;
  Easing easing = Easing::Smooth;  // of the way from the key before
};

// One property of one object over time. Before its first key and after its last it stays.
struct Track {
  std::string node;  // below the animator, by name or path; empty for the animator's own object
  Property property;
  std::vector<Key> keys;           // by time
  std::vector<SpriteRef> sprites;  // a sprite's keys hold their index here
  float At(float time) const;
};

// A moment at which the components on the animator's object run an operation.
struct ClipEvent {
  float time;
  std::string operation;
  Argument argument;
};

// A movement of an object and those below it: made in code, or in a layout:
//   <clip name="walk" length="0.6" loop="true">
//     <node name="body/arm" y="0 0, 0.3 4 OutBack, 0.6 0" turn="0 -5, 0.6 5"/>
//     <node name="glow" color="0 #fff, 0.6 #f80" sprite="0 glow1, 0.3 glow2" scale="0 1, 0.6 2"/>
//     <event at="0.3" do="OnTriggerAttack" with="2"/>
//   </clip>
// Each attribute of a node is a property with its keys: time, value, and an easing where it isn't Smooth.
struct Clip {
  std::string name;
  float length = 0;
  bool loop = false;
  float rate = 0;  // poses a second, where fewer do than there are frames: a large thing that hardly changes
  std::string speedBy;  // a float of the animator that its speed is multiplied by
  std::vector<Track> tracks;
  std::vector<ClipEvent> events;  // by time

  // Both lengthen the clip when it is too short for them.
  Clip& Add(std::string node, Property property, std::vector<Key> keys, std::vector<SpriteRef> sprites = {});
  Clip& AddEvent(float time, std::string operation, Argument argument = {});
  // Throws a std::runtime_error that says what it doesn't understand.
  static std::shared_ptr<const Clip> Read(const pugi::xml_node& xml);
};
using ClipRef = std::shared_ptr<const Clip>;

}  // namespace engine
