#include "practice/Spoiler.h"

#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;
using stelmaran::ServerObject;

namespace practice {

namespace {

constexpr int idOfNothing = 987'654;

// A value of another kind reads as empty, and would change the object.
bool IsOfKind(const ServerObject& object, const std::string& key, const ServerObject::Value& read) {
  return ServerObject(object).Put(key, read) == object;
}

}  // namespace

ServerObject Spoiler::Spoil(ServerObject message) {
  if (message.Has(XMLS)) return message;  // without its documents no game begins
  // A whole hero comes seldom, and most of its keys matter little: it is always spoiled, and in many places.
  constexpr size_t large = 1500, mostInLarge = 60;
  bool isLarge = message.Encoded().size() > large && !message.Has(BATTLE_QUEUE);
  if (!isLarge && !OneIn(3)) return message;
  int area = message.GetInt(DALC_ID), action = message.GetInt(ACTION_TYPE);
  ServerObject content = ServerObject(message).Put(DALC_ID, nullptr).Put(ACTION_TYPE, nullptr);
  size_t count = 1 + luck() % (isLarge ? mostInLarge : 1 + std::bit_width(content.Encoded().size() / 64));
  for (; count > 0 && !content.Empty(); --count)
    engine::Log::Info(fmt::format("spoiled area {}, action {}: {}", area, action, SpoilAnyKey(content)));
  for (auto key : {DALC_ID, ACTION_TYPE})
    if (message.Has(key)) content.Put(key, message.GetInt(key));
  return content;
}

std::string Spoiler::SpoilAnyKey(ServerObject& object) {
  // What holds more is met more often.
  auto keys = object.Keys();
  if (keys.empty()) return "nothing";
  std::vector<double> weights;
  for (auto& key : keys) {
    size_t without = ServerObject(object).Put(key, nullptr).Encoded().size();
    weights.push_back(std::sqrt(double(object.Encoded().size() - without)));
  }
  const std::string& key = keys[std::discrete_distribution<size_t>(weights.begin(), weights.end())(luck)];
  return key + SpoilValue(object, key);
}

std::string Spoiler::SpoilValue(ServerObject& object, const std::string& key) {
  std::string done;
  auto single = [&](auto value) {
    if (!IsOfKind(object, key, value)) return false;
    done = SpoilOne(value);
    object.Put(key, value);
    return true;
  };
  auto several = [&](auto list) {
    if (!list.empty()) done = SpoilList(object, key, list);
    return !list.empty();
  };
  // A list of records is seldom lost as a whole, or nobody would get to see a wrong one.
  if (!OneIn(object.GetObjects(key).empty() ? 5 : 20) &&
      (single(object.GetInt(key)) || single(object.GetLong(key)) || single(object.GetText(key)) ||
       single(object.GetObject(key)) || several(object.GetObjects(key)) || several(object.GetInts(key)) ||
       several(object.GetLongs(key)) || several(object.GetTexts(key))))
    return done;

  if (IsOfKind(object, key, object.GetFloat(key)) || IsOfKind(object, key, object.GetDouble(key))) {
    constexpr float extremes[] = {0, -1, 3e38f, -3e38f, 1e-38f};
    object.Put(key, extremes[luck() % std::size(extremes)]);
    return fmt::format(" = {}", object.GetFloat(key));
  }
  object.Put(key, nullptr);
  return " is missing";
}

template <class T>
std::string Spoiler::SpoilList(ServerObject& object, const std::string& key, std::vector<T> list) {
  std::string done = " is empty";
  if (OneIn(4 + unsigned(list.size()))) {
    list.clear();
  } else {
    size_t place = luck() % list.size();
    done = fmt::format("[{}]{}", place, SpoilOne(list[place]));
  }
  object.Put(key, list);
  return done;
}

std::string Spoiler::SpoilOne(std::string& text) {
  text = OneIn(2) ? "" : "nothing_known";
  return fmt::format(" = \"{}\"", text);
}

template <std::signed_integral T>
std::string Spoiler::SpoilOne(T& number) {
  using Limits = std::numeric_limits<T>;
  constexpr T wrong[] = {idOfNothing, idOfNothing, -1, Limits::max(), Limits::min()};
  number = wrong[luck() % std::size(wrong)];
  return fmt::format(" = {}", number);
}

}  // namespace practice
