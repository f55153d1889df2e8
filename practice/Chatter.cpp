/*
 * Builds lines of chat, pushes them to the sessions concerned, and lets the folk join in on a
 * timer. Line gives the common shape; Say, SayInGuild and Whisper push it to others and return it
 * for the speaker. Wake starts Talk, which books its own next turn until no session is left, and
 * world.folkAwake keeps that to one chain. Replies by the folk go through AnswerLater, which takes
 * its turn from the record "chatter" and speaks through the same three senders. UnlessMuted stands
 * before a request and checks the record of the hero's mute.
 */
#include "practice/Chatter.h"

#include "net/areas/ChatDALC.h"
#include "net/areas/GuildDALC.h"
#include "practice/Folk.h"
#include "practice/Guilds.h"
#include "practice/Ledger.h"
#include "practice/Presence.h"

using namespace std::chrono_literals;
using namespace stelmaran::ServerConstants;
using stelmaran::ChatDALC;
using stelmaran::ServerExtension;

namespace practice::Chatter {

namespace {

// These follow from the order of the people in Folk.cpp, where the first gets 70'001 and the
// seventh 70'007. Moving somebody there would put these words in another mouth.
constexpr int maren = 70'001, tobias = 70'002, ilka = 70'003, bram = 70'004, yrsa = 70'007, fenn = 70'008,
              alba = 70'009;

struct Remark {
  int speaker;
  const char* words;
  bool answers = false;  // the one before it
};

// Told from top to bottom, then from the start again. An answer follows 8 seconds after the line
// above it, so nothing may be put between a question and its answer.
constexpr Remark smallTalk[] = {
    {bram, "Does anybody know where the goblins keep their gold?"},
    {yrsa, "In the last room, Bram. It is always the last room.", true},
    {fenn, "The Bakers are open to all. We have buns."},
    {alba, "Three hours at the lake, and I caught a boot."},
    {tobias, "Was it a good boot, at least?", true},
    {maren, "Take a friend into Wintermarsh. And a scarf."},
    {bram, "A wolf followed me home. Am I allowed to keep her?"},
    {maren, "Keep her, and put her in your team. She fights for her supper.", true},
    {fenn, "I touched Brannoc's sandwich."},
    {tobias, "It was an honour to have known you, Fenn.", true},
    {bram, "My bag is full of rusty things."},
    {yrsa, "Melt them down at the smithy. The scraps make your good things better.", true},
    {alba, "A second boot! It is for the same foot."},
    {bram, "Power, Stamina or Agility? I have three points and no idea."},
    {tobias, "Stamina. Nobody ever won a fight lying down.", true},
    {yrsa, "Power. Nobody ever lost one to somebody lying down.", true},
    {maren, "One of each, Bram, and let those two argue.", true},
    {fenn, "The buns are out of the oven. The first dozen are for new members."},
    {bram, "I found a locked chest, and my key was at home."},
    {maren, "The shop has keys, and the smith makes them from scraps.", true},
    {tobias, "Who wants a round in the arena? I promise to be gentle."},
    {alba, "He said that to me, too.", true},
    {yrsa, "Never walk past a shrine before a boss."},
    {bram, "Is it true that the star under the fountain is warm?"},
    {fenn, "Where do you think we let the dough rise?", true},
    {alba, "A bite! A real one! Nobody move."},
    {tobias, "Well?", true},
    {alba, "I now have a pair and a spare.", true},
    {bram, "The kobolds took my lunch."},
    {yrsa, "Win them over, and they will take other people's lunch for you.", true},
    {maren, "Odile is lighting the lanterns. Best hour of the day."},
    {tobias, "Who left a yak in front of the guild hall?"},
    {fenn, "That is Oskar's. Oskar is the one on top.", true},
    {bram, "I beat the goblins! I found the gold!"},
    {yrsa, "And where was it?", true},
    {bram, "In the last room.", true},
    {maren, "Tilda takes tin scrap for ribbons. The market takes ribbons for nearly everything."},
    {alba, "Does it take boots?", true},
    {yrsa, "Somebody has put my name on the king's statue."},
    {tobias, "It shows the best of us. You may look it up there, Yrsa. Again.", true},
    {fenn, "We are looking for somebody who can get up at four."},
    {bram, "For a raid?", true},
    {fenn, "For the buns.", true},
    {tobias, "The pig on the road ate my map."},
    {maren, "That is Tubbo. Give him an apple, and he will fight for you.", true},
    {bram, "What does a rune do?"},
    {yrsa, "Wonders, once it is in its slot. In your bag it rattles.", true},
    {tobias, "I dreamt of a bridge. The goblins wanted a toll even there."},
    {alba, "Old Mirror looked at me today. I felt judged."},
    {maren, "He does that. Try a better bobber.", true},
    {bram, "My wolf has learned to sit."},
    {tobias, "And what have you learned?", true},
    {bram, "To ask nicely.", true},
    {yrsa, "The gauntlet is open. Ten waves, no chairs."},
    {fenn, "Oskar asks whether yaks may enter the guild war."},
    {maren, "Only as officers.", true},
    {alba, "I turned left in the Cinder Caves. One shouldn't."},
    {tobias, "One shouldn't turn right, either.", true},
    {alba, "It's raining fish over Wintermarsh, they say."},
    {maren, "They say that every spring, and every spring you pack a net.", true},
    {bram, "Can one wear two hats?"},
    {yrsa, "One for the armour and one for the looks. Press the little star.", true},
    {tobias, "The smith smiled at me!"},
    {fenn, "That was the heat.", true},
    {maren, "Rest a while when your energy is gone. It comes back, and so do you."},
    {fenn, "Has anybody seen the end of the Old Road?"},
    {alba, "I have seen the end of a wolf there. It was wagging.", true},
    {yrsa, "Potions before pride. I have buried better heroes than you, Bram."},
    {bram, "You said that yesterday.", true},
    {yrsa, "And you are still here.", true},
};
constexpr const char* folkAnswers[] = {"Well met, {}!", "I was just thinking the same.",
                                       "Ha! Tell me more over an ale, {}.", "Mind the kobolds on your way."};

std::string HistoryName(int guild) { return fmt::format("guildchat/{}", guild); }

// Answers come soon, the next subject after a pause: a newcomer isn't met by a hundred unread lines.
void Talk(World& world, size_t turn) {
  // The turn keeps growing and the remainder picks the line. So the 40 seconds are for the very
  // first remark; when the list begins again, the same line waits 150.
  const Remark& remark = smallTalk[turn % std::size(smallTalk)];
  auto pause = remark.answers ? 8s : turn == 0 ? 40s : 150s;
  world.after(pause, [&world, turn, &remark] {
    // Looked at when the time is up, not when it was booked. With nobody there the chain ends and
    // the flag falls, so the next Wake begins at turn 0. A player who is back before that finds
    // the old chain still running.
    world.folkAwake = !world.sessions.empty();
    if (!world.folkAwake) return;
    Say(world, world.HeroRecord(remark.speaker), 1, remark.words);
    // Ilka has no lines in smallTalk, so her coming and going at turns 7, 15, 23 and so on can't
    // contradict a remark.
    if (turn % 8 == 7) Presence::SetFolkOnline(world, ilka, !Presence::IsOnline(world, ilka));
    Talk(world, turn + 1);
  });
}

// One counter serves the replies in channels, guilds and whispers, so the phrases rotate over all
// three: turn 5 gives 5 % 4 = 1, the second phrase. The text is made now and captured by value,
// because the hero's record may have changed or gone when the 2.5 seconds are over. Without a
// timer the counter still moves on, but nobody speaks.
void AnswerLater(World& world, const ServerObject& hero, std::function<void(const std::string&)> say) {
  int turn = world.records.Get("chatter").GetInt("turn");
  world.records.Put("chatter", {{"turn", turn + 1}});
  auto words = fmt::format(fmt::runtime(folkAnswers[size_t(turn) % std::size(folkAnswers)]),
                           hero.GetText(CHARACTER_NAME));
  if (world.after) world.after(2500ms, [say, words] { say(words); });
}

}  // namespace

ServerObject Line(const ServerObject& hero, const std::string& text) {
  ServerObject line{{CHARACTER_ID, hero.GetInt(CHARACTER_ID)},
                    {CHARACTER_NAME, hero.GetText(CHARACTER_NAME)},
                    {CHARACTER_LEVEL, hero.GetInt(CHARACTER_LEVEL)},
                    {CHAT_MESSAGE, text}};
  for (auto flag : {CHARACTER_ADMIN, CHARACTER_MODERATOR, CHARACTER_HAS_VIPGOR})
    line.Put(flag, hero.GetBool(flag));
  if (hero.Has(GUILD_INITIALS)) line.Put(GUILD_INITIALS, hero.GetText(GUILD_INITIALS));
  return line;
}

ServerObject Say(World& world, const ServerObject& hero, int channel, const std::string& text) {
  auto line = Line(hero, text);
  for (Session* other : world.sessions)
    if (other->hero.GetInt(CHARACTER_CHAT_CHANNEL) == channel &&
        other->hero.GetInt(CHARACTER_ID) != hero.GetInt(CHARACTER_ID))
      other->Push(ServerExtension::CHAT_DALC, ChatDALC::CHAT_MESSAGE, line);
  return line;
}

ServerObject SayInGuild(World& world, const ServerObject& hero, int guild, const std::string& text) {
  auto line = Line(hero, text);
  auto history = GuildHistory(world, guild);
  history.push_back(line);
  // One line comes in per call, so dropping the oldest one is enough to stay at the limit.
  if (std::ssize(history) > world.books.Variable("guildChatMessageLimit").text().as_int())
    history.erase(history.begin());
  // Stored even if the guild isn't found below. For the Night Owls the first save takes the two
  // opening lines of GuildHistory along.
  world.records.Put(HistoryName(guild), {{CHAT_LIST, history}});
  if (auto found = Guild::Find(world, guild))
    found->Tell(world, stelmaran::GuildDALC::CHAT_MESSAGE, line, hero.GetInt(CHARACTER_ID));
  return line;
}

ServerObject Whisper(World& world, const ServerObject& hero, int to, const std::string& text) {
  int from = hero.GetInt(CHARACTER_ID);
  auto line = Line(hero, text).Put(CHAT_SENDER, from).Put(CHAT_RECEIVER, to);
  // A receiver who isn't online gets nothing, and the line isn't stored here for later; the sender
  // has it back all the same. A whisper to oneself isn't pushed, or it would arrive twice.
  if (Session* other = world.FindHero(to); other && to != from)
    other->Push(ServerExtension::CHAT_DALC, ChatDALC::PRIVATE_MESSAGE, line);
  return line;
}

std::vector<ServerObject> GuildHistory(World& world, int guild) {
  auto kept = world.records.Get(HistoryName(guild));
  if (!kept.Empty() || guild != Guild::NIGHT_OWLS) return kept.GetObjects(CHAT_LIST);
  return {Line(world.HeroRecord(tobias), "Who left a yak in the hall?"),
          Line(world.HeroRecord(alba), "She is a guest, Tobias.")};
}

// ---- mutes

std::string MuteName(int hero) { return fmt::format("mute/{}", hero); }
// Rounded up, so that the last moments of a mute still count: 1 ms left gives 1000 / 1000 = 1,
// 1500 ms give 2, and 0 ms give 999 / 1000 = 0. One that ended long ago would come out negative
// and is held at 0.
int64_t MutedSeconds(World& world, int hero) {
  return std::max<int64_t>(0, (world.records.Get(MuteName(hero)).GetLong("until") - Moment() + 999) / 1000);
}

// Wraps one Answer in another. The mute is looked up at the request, not at the wrapping, so one
// that begins or ends later takes effect at once. The refusal carries the seconds left and the
// reason.
Answer UnlessMuted(Answer speak) {
  return [speak](Session& s, const ServerObject& request) -> Reply {
    int id = s.heroID();
    int64_t left = MutedSeconds(s.world, id);
    if (left == 0) return speak(s, request);
    return Refuse(ErrorCode::CHAT_MUTED)
        ->Put(CHARACTER_CHAT_MUTE_TIME, left)
        .Put(CHARACTER_CHAT_MUTE_REASON, s.world.records.Get(MuteName(id)).GetInt("reason"));
  };
}

// ---- the folk

void Wake(World& world) {
  // The order matters: without a timer the flag must stay false. exchange sets it and tells what
  // it was, so a second Wake doesn't start a second chain.
  if (world.after && !std::exchange(world.folkAwake, true)) Talk(world, 0);
}

void AnswerInChannel(World& world, const ServerObject& hero) {
  // The channel is fixed now; a hero who switches in the meantime doesn't take the answer along.
  AnswerLater(world, hero, [&world, channel = hero.GetInt(CHARACTER_CHAT_CHANNEL)](auto& words) {
    Say(world, world.HeroRecord(maren), channel, words);
  });
}

void AnswerInGuild(World& world, const ServerObject& hero, int guild) {
  // The guild must exist, as the result of Find is used at once. The first member who is one of
  // the folk and online will answer; if there is none, the counter of phrases stays as it is.
  auto members = Guild::Find(world, guild)->members;
  auto mate = std::ranges::find_if(
      members, [&](auto& one) { return IsFolk(one.id) && Presence::IsOnline(world, one.id); });
  if (mate == members.end()) return;
  AnswerLater(world, hero, [&world, guild, id = mate->id](auto& words) {
    SayInGuild(world, world.HeroRecord(id), guild, words);
  });
}

void AnswerWhisper(World& world, const ServerObject& hero, int folk) {
  AnswerLater(world, hero, [&world, folk, to = hero.GetInt(CHARACTER_ID)](auto& words) {
    Whisper(world, world.HeroRecord(folk), to, words);
  });
}

}  // namespace practice::Chatter
