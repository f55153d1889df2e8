#pragma once
#include "net/areas/GuildDALC.h"
#include "practice/Guilds.h"
#include "social/model/guild/Guild.h"

// What the files with the answers about guilds share.
namespace practice::GuildAnswers {

constexpr int anyMember = -1, leaderOnly = -2;  // beside the permissions

// The guild of a hero who asks, as it is now.
struct Asker {
  Session& session;
  World& world;
  Guild& guild;
  int id, rank;
};

// Refuses whoever has no guild, or not that permission in it.
Answer For(int permission, std::function<Reply(Asker&, const ServerObject& request)> answer);
// With why honour doesn't buy that; furniture goes to the guild.
Reply RefusePurchase(Session& session, const Stack& ware);
void Store(Session& session, const Stack& furniture);

}  // namespace practice::GuildAnswers
