/*
 * Passes on what heroes say to a channel, a guild or one other hero, and lets moderators silence
 * them and look up past mutes. Speech goes through UnlessMuted and moderators' requests through
 * ForModerators before their handlers run. The state lies in the world's records: one entry per
 * hero for when his mute ends, one shared log of all mutes, and one saved chat text per log entry.
 * MuteHero writes all three, while UnmuteHero changes only the first, so the log keeps mutes that
 * were lifted early. The lists for moderators are put together from the log and the time left.
 */
#include "net/areas/ChatDALC.h"
#include "net/areas/GuildDALC.h"
#include "practice/Answers.h"
#include "practice/Chatter.h"
#include "practice/Folk.h"
#include "practice/Guilds.h"
#include "practice/Hero.h"
#include "practice/Presence.h"

using namespace stelmaran::ServerConstants;
using stelmaran::ChatDALC;
using stelmaran::GuildDALC;
using stelmaran::ServerExtension;

// What heroes say, and what moderators do about it.
namespace practice {

using Chatter::MutedSeconds;
using Chatter::MuteName;
using Chatter::UnlessMuted;

namespace {

// ---- speaking

Reply SpeakToWorld(Session& s, const ServerObject& request) {
  Chatter::AnswerInChannel(s.world, s.hero);
  // The channel comes from the hero's record and not from the request, so he can only speak where
  // he is.
  return Chatter::Say(s.world, s.hero, s.hero.GetInt(CHARACTER_CHAT_CHANNEL), request.GetText(CHAT_MESSAGE));
}

Reply SpeakToGuild(Session& s, const ServerObject& request) {
  // The guild is looked up from the hero on each call, so one who has left can neither speak in it
  // nor load its chat.
  auto guild = Guild::Of(s.world, s.hero);
  if (!guild) return Refuse(ErrorCode::NOT_IN_A_GUILD);
  Chatter::AnswerInGuild(s.world, s.hero, guild->id);
  return Chatter::SayInGuild(s.world, s.hero, guild->id, request.GetText(CHAT_MESSAGE));
}

Reply SpeakPrivately(Session& s, const ServerObject& request) {
  int to = request.GetInt(CHARACTER_ID);
  if (!Presence::IsOnline(s.world, to)) return Refuse(ErrorCode::PLAYER_OFFLINE);
  // Only folk need an answer made up for them; a player answers for himself.
  if (IsFolk(to)) Chatter::AnswerWhisper(s.world, s.hero, to);
  return Chatter::Whisper(s.world, s.hero, to, request.GetText(CHAT_MESSAGE));
}

Reply LoadGuildChat(Session& s, const ServerObject&) {
  auto guild = Guild::Of(s.world, s.hero);
  if (!guild) return Refuse(ErrorCode::NOT_IN_A_GUILD);
  return ServerObject{{CHAT_LIST, Chatter::GuildHistory(s.world, guild->id)}};
}

// ---- moderating

Answer ForModerators(Answer answer) {
  // The right is checked on each request and not when the table is built, so a change to the
  // hero's record counts from his next request on. The wrapped answer is captured by copy because
  // the lambda outlives this call.
  return [answer](Session& s, const ServerObject& request) {
    return s.hero.GetBool(CHARACTER_MODERATOR) ? answer(s, request) : Refuse(Refusal::NO_MODERATOR);
  };
}

// Of one hero, or with 0 of all; the newest first.
std::vector<ServerObject> MuteLog(World& world, int hero = 0) {
  auto log = world.records.Get("mutes").GetObjects(CHAT_MUTES);
  // Only this copy is thinned out, the stored log stays whole. The order comes from MuteHero,
  // which puts new entries in front.
  std::erase_if(log, [hero](auto& entry) { return hero && entry.GetInt(CHAT_MUTE_CHARACTER_ID) != hero; });
  return log;
}

Reply MuteHero(Session& s, const ServerObject& request) {
  int id = request.GetInt(CHARACTER_ID), seconds = request.GetInt(CHARACTER_CHAT_MUTE_TIME);
  int reason = request.GetInt(CHARACTER_CHAT_MUTE_REASON);
  auto muted = s.world.HeroRecord(id);
  if (muted.Empty()) return Refuse(ErrorCode::UNKNOWN_HERO);
  // Exactly the limit is still allowed, and admins have none.
  if (seconds > s.world.books.Variable("chatMuteSecondsModeratorLimit").text().as_int() &&
      !s.hero.GetBool(CHARACTER_ADMIN))
    return Refuse(Refusal::MUTE_TOO_LONG);
  // The end is kept in milliseconds. The product must be made in 64 bits: 3,000,000 seconds are
  // 3,000,000,000 milliseconds, more than an int holds. A new mute replaces the old end and
  // doesn't add to it.
  s.world.records.Put(MuteName(id), {{"until", Moment() + int64_t{1000} * seconds}, {"reason", reason}});

  // The whole log is needed here, because it is written back below; a log of one hero would wipe
  // out all other entries.
  auto log = MuteLog(s.world);
  // Numbers are unique only as long as nothing is taken out of the log. If old entries were
  // dropped, a number would come up again and its saved chat would be overwritten.
  int number = int(log.size()) + 1;
  log.insert(log.begin(), ServerObject{{CHAT_MUTE_ID, number},
                                       {CHAT_MUTE_DATE, Date()},
                                       {CHAT_MUTE_CHARACTER_ID, id},
                                       {CHAT_MUTE_CHARACTER_NAME, muted.GetText(CHARACTER_NAME)},
                                       {CHAT_MUTE_MODERATOR_ID, s.heroID()},
                                       {CHAT_MUTE_MODERATOR_NAME, s.hero.GetText(CHARACTER_NAME)},
                                       {CHAT_MUTE_DURATION, seconds},
                                       {CHAT_MUTE_REASON, reason}});
  s.world.records.Put("mutes", {{CHAT_MUTES, log}});
  // The chat text is stored apart from the log, so the lists stay short. SendSavedChat finds it by
  // the same number.
  s.world.records.Put(fmt::format("mutelog/{}", number), {{CHAT_LOG, request.GetText(CHAT_LOG)}});
  return ServerObject();
}

Reply UnmuteHero(Session& s, const ServerObject& request) {
  // An end of 0 lies far in the past, which ends the mute at once.
  s.world.records.Put(MuteName(request.GetInt(CHARACTER_ID)), {{"until", int64_t{0}}});
  return ServerObject();
}

Reply TellOfMutes(Session& s, const ServerObject& request) {
  int id = request.GetInt(CHARACTER_ID);
  // The count covers every mute the hero ever had, including those that have run out; the flag
  // tells of the present.
  return ServerObject{{CHARACTER_CHAT_MUTES, int(MuteLog(s.world, id).size())},
                      {CHARACTER_CHAT_MUTED, MutedSeconds(s.world, id) > 0}};
}

Reply ListMutes(Session& s, const ServerObject& request) {
  auto log = MuteLog(s.world, request.GetInt(CHARACTER_ID));
  // Both bounds matter. With three entries, a limit of 2 keeps the two newest, 10 keeps three
  // instead of padding with empty ones, and -5 keeps none instead of turning into a huge size.
  log.resize(size_t(std::clamp(request.GetInt(CHAT_MUTE_LIMIT), 0, int(log.size()))));
  return ServerObject{{CHAT_MUTES, log}};
}

// Who is muted now, each for what the newest entry says.
Reply ListMuted(Session& s, const ServerObject&) {
  std::vector<ServerObject> muted;
  for (const auto& entry : MuteLog(s.world)) {
    int id = entry.GetInt(CHAT_MUTE_CHARACTER_ID);
    int64_t left = MutedSeconds(s.world, id);
    // With the newest entry first, the first one met for a hero belongs to his latest mute, and
    // later ones are passed over. A hero whose mute is over is skipped at each of his entries.
    if (left == 0 || std::ranges::any_of(muted, [id](auto& one) { return one.GetInt(CHARACTER_ID) == id; }))
      continue;
    muted.push_back({{CHARACTER_ID, id},
                     {CHARACTER_NAME, entry.GetText(CHAT_MUTE_CHARACTER_NAME)},
                     {CHARACTER_CHAT_MUTE_TIME, left},
                     {CHARACTER_CHAT_MUTE_REASON, entry.GetInt(CHAT_MUTE_REASON)}});
  }
  return ServerObject{{CHAT_LIST, muted}};
}

// It is taken, and nobody reads it.
Reply TakeReport(Session& s, const ServerObject& request) {
  if (s.world.HeroRecord(request.GetInt(CHARACTER_ID)).Empty()) return Refuse(ErrorCode::UNKNOWN_HERO);
  return ServerObject();
}

Reply SendSavedChat(Session& s, const ServerObject& request) {
  auto saved = s.world.records.Get(fmt::format("mutelog/{}", request.GetInt(CHAT_MUTE_ID)));
  return ServerObject{{CHAT_LOG, s.Packed(saved.GetText(CHAT_LOG))}};
}

const Answers chatAnswers(ServerExtension::CHAT_DALC,
                          {{ChatDALC::CHAT_MESSAGE, UnlessMuted(SpeakToWorld)},
                           {ChatDALC::PRIVATE_MESSAGE, UnlessMuted(SpeakPrivately)},
                           {ChatDALC::MUTE, ForModerators(MuteHero)},
                           {ChatDALC::UNMUTE, ForModerators(UnmuteHero)},
                           {ChatDALC::MUTE_LIST, ForModerators(ListMuted)},
                           {ChatDALC::REPORT, TakeReport},
                           {ChatDALC::PLAYER_INFO, ForModerators(TellOfMutes)},
                           {ChatDALC::MUTE_LOG_LIST, ForModerators(ListMutes)},
                           {ChatDALC::MUTE_LOG_TEXT, ForModerators(SendSavedChat)}});
// Registered under the guild's extension, where these requests arrive. Loading the chat isn't
// bound to UnlessMuted: a muted hero may still read.
const Answers guildChatAnswers(ServerExtension::GUILD_DALC,
                               {{GuildDALC::CHAT_LOAD, LoadGuildChat},
                                {GuildDALC::CHAT_MESSAGE, UnlessMuted(SpeakToGuild)}});

}  // namespace

}  // namespace practice
