#include "practice/Banner.h"

#include "net/ServerConstants.h"
#include "net/areas/GameDALC.h"

using namespace stelmaran::ServerConstants;

namespace practice {

Banner Banner::About(const ServerObject& hero, int type, std::string data) {
  return {type, hero.GetInt(CHARACTER_ID), hero.GetText(CHARACTER_NAME), std::move(data)};
}

void Banner::ShowTo(Session* player) const {
  if (!player || player->hero.Empty()) return;
  player->Push(
      stelmaran::ServerExtension::GAME_DALC, stelmaran::GameDALC::NOTIFICATION,
      {{CHARACTER_ID, hero}, {CHARACTER_NAME, name}, {NOTIFICATION_TYPE, type}, {NOTIFICATION_DATA, data}});
}

void Banner::TellOfFinds(Session& finder, const Stacks& found) {
  Documents& books = finder.world.books;
  for (const Stack& stack : found) {
    const char* link = books.Item(stack.id, stack.type).attribute("rarity").value();
    if (!books["RarityBook"].find_child_by_attribute("link", link).attribute("notifyGlobal").as_bool())
      continue;
    auto news = About(finder.hero, Type::TYPE_ITEM_OBTAIN, fmt::format("{},{}", stack.id, stack.type));
    for (Session* other : finder.world.sessions)
      if (other != &finder) news.ShowTo(other);
  }
}

}  // namespace practice
