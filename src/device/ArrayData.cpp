#include "device/ArrayData.h"

#include "core/D.h"
#include "core/util/Json.h"

namespace stelmaran {

namespace {

// Texts stand as they are; pairs and stacks are objects of their numbers.
Json Write(const std::string& text) { return text; }
template <class Value>
Json Write(const std::pair<const int, Value>& pair) {
  return {{"id", pair.first}, {"value", pair.second}};
}
Json Write(const ItemStack& loot) { return {{"id", loot.type}, {"subId", loot.id}, {"value", loot.qty}}; }

void Read(const Json& item, std::vector<std::string>& list) { list.push_back(item); }
template <class Value>
void Read(const Json& item, std::map<int, Value>& map) {
  map.emplace(item.at("id"), item.at("value").get<Value>());
}
void Read(const Json& item, std::vector<ItemStack>& list) {
  list.push_back({item.at("subId"), item.at("id"), item.at("value")});
}

}  // namespace

std::string ArrayData::Text() const {
  Json record = Json::object();
  Members([&](const char* name, auto member) {
    Json& list = record[name] = Json::array();
    for (auto& item : this->*member) list.push_back(Write(item));
  });
  return JsonText(record);
}

ArrayData ArrayData::Parse(const std::string& text) {
  ArrayData data;
  if (text.empty()) return data;
  try {
    Json record = Json::parse(text);
    Members([&](const char* name, auto member) {
      if (auto list = record.find(name); list != record.end())
        for (auto& item : *list) Read(item, data.*member);
    });
    return data;
  } catch (const Json::exception& e) {
    D::LogException("A hero's record can't be read; beginning anew", e);
    return {};
  }
}

}  // namespace stelmaran
