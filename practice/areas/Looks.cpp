#include "net/areas/CharacterDALC.h"
#include "practice/Ledger.h"

using namespace stelmaran::ServerConstants;
using stelmaran::CharacterDALC;
using stelmaran::ServerExtension;

// How heroes look.
namespace practice {

namespace {

// The gender comes as a flag and goes back as its letter.
Reply Customize(Session& s, const ServerObject& request) {
  if (request.GetText(CHARACTER_NAME).empty()) return Refuse(Refusal::NAME_TAKEN);
  // A change of looks that was paid for is used up.
  constexpr Stack paidChange{11, ItemRef::ITEM_TYPE_SERVICE};
  ServerObject look = Ledger(s).Pay({paidChange}) ? ServerObject() : paidChange.toServerObject();
  auto put = [&](std::string_view key, const ServerObject::Value& value) {
    look.Put(key, value);
    s.hero.Put(key, value);
  };
  put(CHARACTER_NAME, request.GetText(CHARACTER_NAME));
  put(CHARACTER_GENDER, request.GetBool(CHARACTER_GENDER) ? "M" : "F");
  for (auto id : {CHARACTER_HAIR, CHARACTER_HAIR_COLOR, CHARACTER_SKIN_COLOR}) put(id, request.GetInt(id));
  put(CONSUMABLE_TYPE_CUSTOMCONSUM, "");
  return look;
}

const Answers looks(ServerExtension::CHARACTER_DALC, {{CharacterDALC::CUSTOMIZE, Customize}});

}  // namespace

}  // namespace practice
