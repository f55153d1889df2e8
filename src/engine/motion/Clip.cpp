/*
 * Builds clips, from code through Add and AddEvent or from XML through Read, and samples their
 * tracks. All track values are numbers: a color is split into four tracks and a sprite becomes its
 * place in the track's list, so At needs to know nothing else. Adding stretches the length to the
 * last key or event and keeps events in order, as the animator walks through them. Errors in the
 * XML are thrown deep inside and get the clip and the place added in Read.
 */
#include "engine/motion/Clip.h"

#include <pugixml.hpp>

#include "engine/scene/Component.h"

namespace engine {

float Track::At(float time) const {
  // The first key later than the time. Before the first key its value holds, after the last one
  // that value; there must be at least one key, which Add sees to.
  auto next = std::find_if(keys.begin(), keys.end(), [&](const Key& key) { return key.time > time; });
  if (next == keys.begin()) return next->value;
  const Key& last = *std::prev(next);
  bool jumps = property == Property::Active || property == Property::Sprite;
  if (next == keys.end() || jumps) return last.value;
  // The easing is that of the key ahead. Between keys at 1 and 3 seconds, a time of 2 passes 0.5
  // to Eased. The divisor is above zero even if keys share a time, because last is not later than
  // the time and next is.
  return Lerp(last.value, next->value, Eased(next->easing, (time - last.time) / (next->time - last.time)));
}

Clip& Clip::Add(std::string node, Property property, std::vector<Key> keys, std::vector<SpriteRef> sprites) {
  if (keys.empty()) return *this;
  // Takes the last key for the latest, so keys must come sorted by time.
  length = std::max(length, keys.back().time);
  tracks.push_back({std::move(node), property, std::move(keys), std::move(sprites)});
  return *this;
}

Clip& Clip::AddEvent(float time, std::string operation, Argument argument) {
  length = std::max(length, time);
  // Goes behind events of the same time, so these fire in the order they were added.
  auto place = std::find_if(events.begin(), events.end(), [&](auto& event) { return event.time > time; });
  events.insert(place, {time, std::move(operation), std::move(argument)});
  return *this;
}

// ---- reading

namespace {

// Takes the text up to the separator, without blanks around it.
std::string_view Cut(std::string_view& text, char separator) {
  // Without a separator the whole text is taken and nothing remains. Cutting "0 1, 2 5" at the
  // comma gives "0 1" and leaves " 2 5".
  auto end = std::min(text.find(separator), text.size());
  std::string_view part = text.substr(0, end);
  text.remove_prefix(std::min(end + 1, text.size()));
  auto first = part.find_first_not_of(" \n\t");
  return first == part.npos ? "" : part.substr(first, part.find_last_not_of(" \n\t") - first + 1);
}

template <class T>
T Value(std::string_view text) {
  T value{};
  if (!ReadValue(text, value)) throw std::runtime_error(fmt::format("\"{}\" makes no sense", text));
  return value;
}

// The keys of one attribute; its values may be of any type that layouts know.
template <class T>
std::vector<std::tuple<float, T, Easing>> Keys(std::string_view text) {
  std::vector<std::tuple<float, T, Easing>> keys;
  while (!text.empty()) {
    std::string_view key = Cut(text, ',');
    float time = Value<float>(Cut(key, ' '));
    // Two keys may share a time, which makes the value jump there.
    if (!keys.empty() && time < std::get<0>(keys.back())) throw std::runtime_error("keys go back in time");
    T value = Value<T>(Cut(key, ' '));
    keys.emplace_back(time, value, key.empty() ? Easing::Smooth : Value<Easing>(key));
  }
  return keys;
}

void ReadTrack(Clip& clip, const std::string& node, std::string_view name, std::string_view text) {
  auto add = [&](Property property, const auto& keys, auto number) {
    std::vector<Key> numbers;
    for (auto& [time, value, easing] : keys) numbers.push_back({time, number(value), easing});
    clip.Add(node, property, std::move(numbers));
  };
  if (name == "color") {
    auto keys = Keys<Color>(text);
    add(Property::Red, keys, [](Color c) { return c.r; });
    add(Property::Green, keys, [](Color c) { return c.g; });
    add(Property::Blue, keys, [](Color c) { return c.b; });
    add(Property::Alpha, keys, [](Color c) { return c.a; });
  } else if (name == "scale") {
    for (Property side : {Property::ScaleX, Property::ScaleY})
      add(side, Keys<float>(text), [](float value) { return value; });
  } else if (name == "sprite") {
    std::vector<Key> keys;
    std::vector<SpriteRef> sprites;
    for (auto& [time, sprite, easing] : Keys<SpriteRef>(text)) {
      // The value is the sprite's index: three keys give 0, 1 and 2, even if a sprite comes twice.
      keys.push_back({time, float(sprites.size())});
      sprites.push_back(sprite);
    }
    clip.Add(node, Property::Sprite, std::move(keys), std::move(sprites));
  } else if (name == "active") {
    add(Property::Active, Keys<bool>(text), [](bool active) { return float(active); });
  } else {
    // Any other attribute must be the name of a property, else Value throws.
    add(Value<Property>(name), Keys<float>(text), [](float value) { return value; });
  }
}

// As the receiver will likely want it: a number, else a text.
Argument ReadArgument(const pugi::xml_attribute& attribute) {
  float number;
  if (!attribute) return {};
  if (ReadValue(attribute.value(), number)) return number;
  return std::string(attribute.value());
}

}  // namespace

ClipRef Clip::Read(const pugi::xml_node& xml) {
  auto clip = std::make_shared<Clip>();
  clip->name = xml.attribute("name").value();
  // Only a minimum: with a length of 1, a key at 1.5 makes it 1.5, while a longer length holds the
  // last pose.
  clip->length = xml.attribute("length").as_float();
  clip->loop = xml.attribute("loop").as_bool();
  clip->rate = xml.attribute("rate").as_float();
  clip->speedBy = xml.attribute("speedBy").value();
  // Declared outside the try, so that the catch can still say which part was being read.
  std::string where;
  try {
    for (auto part : xml.children()) {
      where = part.name();
      if (where == "event") {
        clip->AddEvent(part.attribute("at").as_float(), part.attribute("do").value(),
                       ReadArgument(part.attribute("with")));
        continue;
      }
      if (where != "node") throw std::runtime_error("is neither a node nor an event");
      for (auto attribute : part.attributes()) {
        where = fmt::format("{} of \"{}\"", attribute.name(), part.attribute("name").value());
        if (attribute.name() != std::string_view("name"))
          ReadTrack(*clip, part.attribute("name").value(), attribute.name(), attribute.value());
      }
    }
  } catch (const std::exception& e) {
    throw std::runtime_error(fmt::format("clip \"{}\", {}: {}", clip->name, where, e.what()));
  }
  return clip;
}

}  // namespace engine
