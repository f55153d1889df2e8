// In a walk:
//   scribblers come     # before `server start`
//   scribblers talk     # to the world, in the guild and its message, and to the hero
//   scribblers quoted   # some text shows what they wrote, and all show it as it stands
#include "tests/samples/Scribblers.h"

#include "character/model/Character.h"
#include "engine/system/Walk.h"
#include "engine/text/Text.h"
#include "net/ServerConstants.h"
#include "practice/Chatter.h"
#include "practice/Folk.h"
#include "practice/GearSets.h"
#include "practice/Guilds.h"
#include "tests/samples/PracticeHost.h"
#include "tests/samples/driver/Sight.h"

namespace {

namespace ScribbleKeys = stelmaran::ServerConstants;

// Its middle is still there whatever becomes of the markup around it.
constexpr std::string_view scribbleHead = "<size=9>^Жz^{勇용ผู้}!break!#value1#", scribbleMiddle = "Жz";

// Writes go into the very list that practice::Folk() returns, so whoever reads the folk afterwards
// sees them.
auto& ChangeableFolk() { return const_cast<std::vector<stelmaran::ServerObject>&>(practice::Folk()); }

// The search goes on one character after each find, so overlapping ones count too: "aa" is twice
// in "aaa".
int Occurrences(std::string_view part, std::string_view text) {
  int count = 0;
  for (size_t at = 0; (at = text.find(part, at)) != text.npos; ++at) ++count;
  return count;
}

// Looks at what is shown once the markup is parsed, not at the raw text. The keys are plain
// pointers, so the map is to be used at once, while those texts still exist.
std::map<engine::Text*, std::string> ScribbledTexts() {
  std::map<engine::Text*, std::string> found;
  for (auto* text : engine::Scene::FindComponents<engine::Text>())
    if (auto shown = engine::RichText(text->text, text->richText).shown;
        text->running() && Occurrences(scribbleMiddle, shown) > 0)
      found[text] = shown;
  return found;
}

void ScribbleToHero(practice::World& world, int id) {
  const auto& speaker = practice::Folk().front();
  auto hero = world.HeroRecord(id);
  auto words = Scribblers::Scribble();
  practice::Chatter::Say(world, speaker, hero.GetInt(ScribbleKeys::CHARACTER_CHAT_CHANNEL), words);
  practice::Chatter::Whisper(world, speaker, id, words);
  // A hero without a guild gets only the chat line and the whisper.
  if (auto guild = practice::Guild::Of(world, hero)) {
    guild->message = words;
    guild->Save(world);
    practice::Chatter::SayInGuild(world, speaker, guild->id, words);
  }
}

// An empty answer means success, any other says what is wrong. at(1) throws if the word stands
// alone, which makes words[1] below valid. Whatever is neither `come` nor `talk` is handled as
// `quoted`.
std::string DirectScribblers(const std::vector<std::string>& words) {
  static std::optional<Scribblers>* present = new std::optional<Scribblers>;  // until the program ends
  // On a second `come`, emplace first destroys the former scribblers, which gives the folk their
  // own words back, and then makes new ones.
  if (words.at(1) == "come") return present->emplace(), "";
  if (words[1] == "talk") {
    InPracticeWorld([id = stelmaran::Character::Playing()->id](auto& world) { ScribbleToHero(world, id); });
    return "";
  }
  // Without this a screen that shows none of their words would pass, as nothing on it could be
  // misquoted.
  if (Scribblers::OnShow() == 0) return "nothing of theirs is on show";
  auto wrong = Scribblers::Misquoted();
  return wrong.empty() ? "" : *wrong.begin();
}

const bool scribblersKnown = (engine::Walk::Words()["scribblers"] = DirectScribblers, true);

}  // namespace

// The folk are copied into `former` before the loop changes them; the destructor puts that copy
// back.
Scribblers::Scribblers() : former(practice::Folk()) {
  using namespace ScribbleKeys;
  for (auto& hero : ChangeableFolk()) {
    for (auto key : {CHARACTER_NAME, GUILD_NAME, GUILD_INITIALS})
      if (hero.Has(key)) hero.Put(key, Scribble());
    // This is a copy of the hero's sets, so the new names count only once Store has written them
    // back.
    auto sets = practice::GearSets::Of(hero);
    for (auto& set : sets) set.Put(AE_NAME, Scribble());
    if (!sets.empty()) practice::GearSets::Store(hero, sets);
  }
}

Scribblers::~Scribblers() { ChangeableFolk() = former; }

std::string Scribblers::Scribble() { return std::string(scribbleHead) + "\n" + std::string(10'000, 'W'); }

int Scribblers::OnShow() { return int(ScribbledTexts().size()); }

// Every whole head contains one middle, so in a faithful text the two counts agree. Two middles
// with one head mean that one quote lost some of its markup or letters. A finding quotes at most
// 60 characters of the text.
std::set<std::string> Scribblers::Misquoted() {
  std::set<std::string> findings;
  for (auto& [text, shown] : ScribbledTexts())
    if (Occurrences(scribbleHead, shown) != Occurrences(scribbleMiddle, shown))
      findings.insert(
          fmt::format("{} misquotes a player: \"{:.60}\"", driver::PathOf(*text->object()), shown));
  return findings;
}
