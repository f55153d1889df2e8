/*
 * Changes a hero by lines of words, such as "level 20" or "gold 500". A SetUp registers its word
 * and its change in a common map when it is constructed; Apply finds the change by the first word
 * of a line and gives it the rest. The changes write into the hero object they are given, directly
 * or through a Ledger.
 */
#include "practice/SetUp.h"

#include "character/model/Levels.h"
#include "practice/Campaign.h"
#include "practice/Ledger.h"

using namespace stelmaran::ServerConstants;

namespace practice {

namespace {

using Words = SetUp::Words;

// A static within a function, as SetUp objects of several files register before main in no fixed
// order; the map is made at its first use.
auto& SetUpWords() {
  static std::map<std::string, SetUp::Change> words;
  return words;
}

// The experience is set to the level's own figure so that both agree. Energy comes last, as its
// maximum is asked for the hero with the new level.
void SetLevel(World& world, ServerObject& hero, Words words) {
  int level = SetUp::Numbers(words).at(0);
  hero.Put(CHARACTER_LEVEL, level).Put(CHARACTER_EXP, stelmaran::Levels::getLevelExp(level));
  Ledger ledger(world, hero);
  ledger.Set(Money(CurrencyRef::CURRENCY_ENERGY, ledger.Most(CurrencyRef::CURRENCY_ENERGY)));
}

void EarnExp(World& world, ServerObject& hero, Words words) {
  Ledger(world, hero).GainExp(SetUp::Numbers(words).at(0));
}

// The type comes first, then the stacks: "12x3" is item 12 three times, "7" is item 7 once. The
// number before the x is read by stoi, which stops there.
void SetItems(World& world, ServerObject& hero, Words words) {
  int type = ItemRef::getItemType(words.front());
  for (const auto& stack : words.subspan(1)) {
    size_t times = stack.find('x');
    if (!world.books.Item(std::stoi(stack), type)) throw std::runtime_error("there is no item " + stack);
    Ledger(world, hero)
        .Set({std::stoi(stack), type, times == stack.npos ? 1 : std::stoi(stack.substr(times + 1))});
  }
}

// Gear that the hero lacks is given to it first. A 0 is no item, but stays in the list and so
// keeps the others in their positions.
void Wear(World& world, ServerObject& hero, Words words) {
  auto gear = SetUp::Numbers(words);
  Ledger ledger(world, hero);
  for (int id : gear)
    if (id != 0 && ledger.Count(id, ItemRef::ITEM_TYPE_EQUIPMENT) == 0)
      ledger.Set({id, ItemRef::ITEM_TYPE_EQUIPMENT});
  hero.Put(CHARACTER_EQUIPMENT, gear);
}

void SetStats(World&, ServerObject& hero, Words words) {
  auto points = SetUp::Numbers(words);
  hero.Put(CHARACTER_POWER, points.at(0))
      .Put(CHARACTER_STAMINA, points.at(1))
      .Put(CHARACTER_AGILITY, points.at(2));
}

void SetLooks(World&, ServerObject& hero, Words words) {
  auto ids = SetUp::Numbers(words.subspan(1));
  hero.Put(CHARACTER_GENDER, words.front())
      .Put(CHARACTER_HAIR, ids.at(0))
      .Put(CHARACTER_HAIR_COLOR, ids.at(1))
      .Put(CHARACTER_SKIN_COLOR, ids.at(2));
}

void SetZones(World& world, ServerObject& hero, Words words) {
  auto counts = SetUp::Numbers(words);
  // A missing second count becomes 0, so "zones 3" means 3 and 0; further numbers are dropped.
  counts.resize(2);
  // Cleared first, so that Advance starts from nothing and not from earlier progress.
  hero.Put(CHARACTER_ZONES, std::vector<ServerObject>()).Put(CHARACTER_ZONE_COMPLETED, 0);
  Campaign::Advance(world, hero, counts[0], counts[1]);
}

// Words work from left to right: "all -3" sets all flags and then clears number 3. The sign is
// looked for in the text, so that "-0" can clear the first flag. A number beyond the hero's flags
// throws.
void SetTutorial(World&, ServerObject& hero, Words words) {
  auto flags = hero.GetBools(CHARACTER_TUTORIAL);
  for (const auto& word : words) {
    if (word == "all" || word == "none")
      flags.assign(flags.size(), word == "all");
    else
      flags.at(std::abs(std::stoi(word))) = !word.starts_with('-');
  }
  hero.Put(CHARACTER_TUTORIAL, flags);
}

// An object is its fields one after the other, so the new one is appended as it was read.
void SetKey(World&, ServerObject& hero, Words words) {
  auto field =
      ServerObject::FromJson(fmt::format(R"({{"{}": {}}})", words.front(), fmt::join(words.subspan(1), " ")));
  if (!field) throw std::runtime_error("that is no JSON");
  hero.Put(words.front(), nullptr);
  hero = *ServerObject::Decode(fmt::format("{}{}", hero.Encoded(), field->Encoded()));
}

// Binds the currency, so one function serves all the money words of the table.
SetUp::Change SetMoney(int currency) {
  return [currency](World& world, ServerObject& hero, Words words) {
    Ledger(world, hero).Set(Money(currency, SetUp::Numbers(words).at(0)));
  };
}

// Constructing the entries is what registers them.
const SetUp commonWords[] = {
    {"level", SetLevel},
    {"earns", EarnExp},
    {"item", SetItems},
    {"wears", Wear},
    {"stats", SetStats},
    {"looks", SetLooks},
    {"zones", SetZones},
    {"tutorial", SetTutorial},
    {"set", SetKey},
    {"gold", SetMoney(CurrencyRef::CURRENCY_GOLD)},
    {"credits", SetMoney(CurrencyRef::CURRENCY_CREDITS)},
    {"energy", SetMoney(CurrencyRef::CURRENCY_ENERGY)},
    {"tickets", SetMoney(CurrencyRef::CURRENCY_TICKETS)},
    {"points", SetMoney(CurrencyRef::CURRENCY_POINTS)},
    {"honor", SetMoney(CurrencyRef::CURRENCY_HONOR)},
    {"shards", SetMoney(CurrencyRef::CURRENCY_SHARDS)},
    {"tokens", SetMoney(CurrencyRef::CURRENCY_TOKENS)},
    {"badges", SetMoney(CurrencyRef::CURRENCY_BADGES)},
    {"seals", SetMoney(CurrencyRef::CURRENCY_SEALS)},
};

}  // namespace

// A word registered twice keeps the later change.
SetUp::SetUp(const std::string& word, Change change) { SetUpWords()[word] = std::move(change); }

// The try covers the whole body, so an unknown word, a bad number or a missing argument comes out
// as one error that quotes the line. A word without arguments counts as unknown; the changes can
// therefore rely on words.front().
void SetUp::Apply(World& world, ServerObject& hero, Words line) try {
  auto known = line.size() > 1 ? SetUpWords().find(line.front()) : SetUpWords().end();
  if (known == SetUpWords().end()) throw std::runtime_error("nobody knows that");
  known->second(world, hero, line.subspan(1));
} catch (const std::exception& error) {
  throw std::runtime_error(fmt::format("'{}': {}", fmt::join(line, " "), error.what()));
}

// Throws on a word that doesn't begin with a number.
std::vector<int> SetUp::Numbers(Words words) {
  std::vector<int> numbers;
  for (const auto& word : words) numbers.push_back(std::stoi(word));
  return numbers;
}

}  // namespace practice
