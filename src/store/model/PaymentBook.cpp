/*
 * Holds the offers of the running platform and, beside them, one price entry per offer that points
 * back to it. Init empties both lists, reads the offers from the XML book and then derives the
 * prices from them. The lookups return pointers into these lists, so what they return is void
 * after Clear, and thus after another Init. A lookup without a match gives null or an empty list.
 */
#include "store/model/PaymentBook.h"

#include "assets/AssetLoader.h"
#include "character/model/Character.h"
#include "core/Util.h"
#include "data/AppInfo.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "items/model/ItemBook.h"
#include "items/model/ItemRef.h"
#include "world/model/ZoneBook.h"

namespace stelmaran {

namespace {

// Both lists grow only at the back, which in a deque leaves earlier elements where they are, so
// pointers to them hold until Clear.
std::deque<PaymentRef> payments;
std::deque<PaymentData> prices;

// Gives the first match in the order of the game data. A null item matches nothing, and neither
// does an offer without an item.
const PaymentRef* FindPayment(const ItemRef* item, auto condition) {
  auto found = std::ranges::find_if(payments, [&](const PaymentRef& payment) {
    return item && payment.itemData && item->Equals(payment.itemData->itemRef()) && condition(payment);
  });
  return found == payments.end() ? nullptr : &*found;
}

}  // namespace

// A missing or empty type counts as credits, while a type that is written but unknown becomes
// PAYMENT_TYPE_NONE.
PaymentRef::PaymentRef(int id, const PaymentBookData::Payment& raw)
    : BaseRef(id),
      type(Util::IsEmptyString(raw.type) ? int(PAYMENT_TYPE_CREDITS) : GetPaymentType(*raw.type)),
      credits(raw.credits),
      typeName(raw.type.value_or("")),
      paymentID(raw.paymentID.value_or("")),
      cost(Language::GetString(raw.cost.value_or(""))) {
  if (raw.item)
    itemData.emplace(ItemBook::Lookup(raw.item->id, raw.item->type),
                     Util::GetIntFromStringProperty(raw.item->qty, 1));
  LoadDetails(raw);
}

// The position in names is the result, so their order must stay that of the enum: "NBP" is lowered
// to "nbp", found at place 3, and 3 is PAYMENT_TYPE_NBP.
int PaymentRef::GetPaymentType(std::string_view name) {
  constexpr std::string_view names[] = {"none", "credits", "item", "nbp", "prereg", "offerwall"};
  auto found = std::ranges::find(names, Util::ToLower(name));
  return found == std::end(names) ? int(PAYMENT_TYPE_NONE) : found - names;
}

// Only the answer for the store is replaced. paymentID keeps its value, so the search by zone,
// which compares paymentID, works the same in every build.
std::string PaymentRef::productID() const {
  if (AppInfo::platform == AppInfo::PLATFORM_ANDROID && !AppInfo::live())
    return "com.lantovex.stelmaran.usd5";
  if (AppInfo::platform == AppInfo::PLATFORM_IOS && !AppInfo::live())
    return "com.lantovex.stelmaran.ios.5usd";
  return paymentID;
}

// With id 7 and stat name "gem" this gives "7:gem", and for an NBP offer to a hero of testing
// group "b" it gives "7:gem_b". Without a hero or a group there is no suffix.
std::string PaymentRef::getPaymentStatType() const {
  std::string label = std::to_string(id) + (statName().empty() ? "" : ":" + statName());
  auto* hero = Character::Playing();
  std::string group = hero && type == PAYMENT_TYPE_NBP ? hero->extraInfo.testingGroup().value_or("") : "";
  return group.empty() ? label : label + "_" + group;
}

std::string PaymentRef::paymentName() const {
  return fmt::format("{} ({})", itemData && itemData->itemRef() ? itemData->itemRef()->name() : name(),
                     typeName);
}

std::shared_ptr<const engine::Sprite> PaymentRef::GetSpriteIcon() const {
  return AssetLoader::GetSpriteAsset(AssetURL::SERVICE_ICON, icon());
}

std::shared_ptr<const engine::Sprite> PaymentRef::GetOfferwallLogo() const {
  return type == PAYMENT_TYPE_OFFERWALL ? AssetLoader::GetSpriteAsset(AssetURL::OFFERWALL_LOGO, *thumbnail)
                                        : nullptr;
}

std::string PaymentData::localizedPrice() const { return Language::GetString(price); }

// Both go together, because the prices point into the payments.
void PaymentBook::Clear() {
  payments.clear();
  prices.clear();
}

engine::Routine PaymentBook::Init(XMLBook::Progress onUpdatedProgress) {
  Clear();
  for (const auto& platform : XMLBook::instance().paymentBook->lstPlatform) {
    for (int type : AppInfo::getPlatformTypes(platform.types)) {
      if (type != AppInfo::platform) continue;
      // Numbers start at 0 for the list of each matching platform record, so an id is the offer's
      // place in that list.
      int place = 0;
      for (const auto& raw : platform.lstPayment) payments.emplace_back(place++, raw);
    }
  }
  for (const PaymentRef& payment : payments) prices.push_back({&payment, payment.cost});
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const PaymentRef* PaymentBook::GetFirstPaymentByType(int type) {
  auto found = std::ranges::find(payments, type, &PaymentRef::type);
  return found == payments.end() ? nullptr : &*found;
}

const PaymentRef* PaymentBook::GetFirstPaymentByItem(const ItemRef* item) {
  return FindPayment(item, [](auto& payment) { return payment.type == PaymentRef::PAYMENT_TYPE_ITEM; });
}

const PaymentRef* PaymentBook::GetFirstPaymentByItemForBooster(const ItemRef* item) {
  return FindPayment(item, [](auto&) { return true; });
}

// Those of the whole game join them once so many zones are completed.
static std::vector<const PaymentRef*> OffersOfZone(int type, int zone, int zonesForAll) {
  // Ids of the zone and of the whole game are merged here. The result is gathered from the
  // payments, so an offer named by both still appears once, in the order of the game data.
  std::set<std::string> ids;
  if (auto* zoneRef = ZoneBook::Lookup(zone))
    ids.insert(zoneRef->paymentsZoneID.begin(), zoneRef->paymentsZoneID.end());
  // The threshold differs by caller: a hero with 1 completed zone gets the game-wide offers from
  // GetAllPaymentsByTypeAndZone, which passes 1, but not from GetBoostersIdInZone, which passes 2.
  if (auto* hero = Character::Playing(); hero && hero->zoneCompleted() >= zonesForAll)
    for (auto& id : VariableBook::Get().paymentsIDNBPZone) ids.insert(id);
  std::vector<const PaymentRef*> found;
  for (auto& payment : payments)
    if (payment.type == type && ids.contains(payment.paymentID)) found.push_back(&payment);
  return found;
}

std::vector<const PaymentRef*> PaymentBook::GetAllPaymentsByTypeAndZone(int type, int zone) {
  return OffersOfZone(type, zone, 1);
}

// Needs a hero in play, since his count of completed zones is read without a check and doubles as
// the zone to look up.
std::vector<std::string> PaymentBook::GetBoostersIdInZone() {
  std::vector<std::string> ids;
  for (auto* offer : OffersOfZone(PaymentRef::PAYMENT_TYPE_NBP, Character::Playing()->zoneCompleted(), 2))
    ids.push_back(offer->paymentID);
  return ids;
}

// Compares ids, not addresses; a null payment matches nothing.
const PaymentData* PaymentBook::GetPaymentRefData(const PaymentRef* payment) {
  auto found = std::ranges::find_if(
      prices, [&](const PaymentData& price) { return payment && price.paymentRef->id == payment->id; });
  return found == prices.end() ? nullptr : &*found;
}

std::vector<const PaymentData*> PaymentBook::GetPaymentData(int type) {
  std::vector<const PaymentData*> found;
  for (const PaymentData& price : prices)
    if (type < 0 || price.paymentRef->type == type) found.push_back(&price);
  return found;
}

}  // namespace stelmaran
