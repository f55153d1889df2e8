/*
 * Runs the windows that each sell one offer for real money, and unpacks what was bought. A static
 * New opens a window and loads it; the set-up ends in ShowOffer, which asks the merchant service
 * what the offer's item holds, and the reply fills the item list, the dressed figure, the stat
 * tiles and the price. Until then `loaded` is false and nothing can be bought. A purchase goes
 * through Checkout with its own copies, so it can end after the window is gone. Bundles turn a
 * page by destroying the window and opening one at another index.
 */
#include "store/payments/PaymentWindows.h"

#include "character/drawing/CharacterDisplay.h"
#include "character/model/Character.h"
#include "character/model/others/CharacterPuppetInfo.h"
#include "companions/model/Mounts.h"
#include "core/Util.h"
#include "core/util/Interface.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "engine/scene/Layout.h"
#include "items/icon/ItemGrid.h"
#include "items/model/equipment/Equipment.h"
#include "items/model/equipment/EquipmentRef.h"
#include "items/model/goods/BoosterBook.h"
#include "items/model/goods/ConsumableBook.h"
#include "items/model/goods/ConsumableModifierData.h"
#include "items/model/goods/ConsumableRef.h"
#include "items/tooltip/ItemTooltipStatTile.h"
#include "items/use/ConsumableManager.h"
#include "net/areas/MerchantDALC.h"
#include "startup/Current.h"
#include "store/model/PaymentBook.h"
#include "store/model/ShopBook.h"
#include "store/payments/Checkout.h"
#include "store/widgets/PriceTag.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/bars/TimeBarColor.h"

namespace stelmaran {

void NBPItemsList::Bind(ItemIcon& icon, const Row& stack) {
  if (stack->type() == ItemRef::ITEM_TYPE_EQUIPMENT)
    icon.SetEquipmentData(stack->itemRef());
  else
    icon.SetItemData(*stack);
  icon.SetItemActionType(ItemActionBase::TYPE_NONE);
}

namespace {

// After a VIP item its companion is used, too, whose boost runs.
constexpr int FIRST_VIP_ITEM = 3030, VIP_ITEMS = 3;

// Ids 3030 to 3032 pass; 3033, the companion of 3030, doesn't.
bool IsVipItem(int id) { return id >= FIRST_VIP_ITEM && id < FIRST_VIP_ITEM + VIP_ITEMS; }

// A consumable is put to use at once, together with its companion if there is one, and the early
// return skips ShowItems. Everything else is only shown as gained; nothing is added to the
// inventory here.
void Unpack(const ItemData& bought, const ConsumableRef* companion) {
  if (auto* consumable = dynamic_cast<const ConsumableRef*>(bought.itemRef()))
    return ConsumableManager::instance().UseBought(*consumable, {}, companion);
  Current::windows().ShowItems({bought}, {.added = true});
}

// Pairs a booster with the payment of each of its items that has one, in the order given. A
// booster with two such items appears twice and one without any is left out, so positions in the
// result can differ from those in the argument.
std::vector<std::pair<const BoosterRef*, const PaymentRef*>> OffersOf(
    const std::vector<const BoosterRef*>& boosters) {
  std::vector<std::pair<const BoosterRef*, const PaymentRef*>> offers;
  for (auto* booster : boosters)
    for (const auto& stack : booster->items)
      if (auto* payment = stack.itemRef()->getPaymentRefForBooster()) offers.emplace_back(booster, payment);
  return offers;
}

using Stats = std::array<int, 3>;

// What an offer holds to wear and to ride: of two things for one slot the first, of two mounts the last.
struct OfferedOutfit {
  explicit OfferedOutfit(const ItemData::List& contents) {
    for (const auto& stack : contents) {
      if (auto* mount = dynamic_cast<const MountRef*>(stack.itemRef())) Ride(*mount);
      if (auto* gear = dynamic_cast<const EquipmentRef*>(stack.itemRef())) Wear(*gear);
    }
  }

  std::shared_ptr<Equipment> worn = std::make_shared<Equipment>();
  std::shared_ptr<Mounts> ridden;
  Stats sums{}, changes{};  // by stat; the changes are against what the hero wears

 private:
  // Each call replaces `ridden`, which is why the last mount wins. Without a mount it stays null,
  // and CreateAssets then shows none.
  void Ride(const MountRef& kind) {
    auto mount = std::make_shared<MountData>(kind.id, &kind);
    ridden = std::make_shared<Mounts>(kind.id, nullptr, Mounts::List{mount});
  }

  void Wear(const EquipmentRef& gear) {
    int slot = Equipment::getAvailableSlot(gear.equipmentType());
    // Leaves before the sums are touched, so a second piece for a filled slot counts neither on
    // the figure nor in the stats.
    if (slot < 0 || worn->getEquipmentSlot(slot)) return;
    worn->setEquipmentSlot(&gear, slot, false);
    auto* own = Character::Playing()->equipment->getEquipmentSlot(slot);
    // Power, stamina and agility go to 0, 1 and 2. A piece with 50 power over an own one with 30
    // adds 50 to the sums and 20 to the changes; over an empty slot it adds 50 to both. The index
    // moves on in the last statement, so both arrays are written for the same stat.
    for (int stat = 0; auto member : {&EquipmentRef::power, &EquipmentRef::stamina, &EquipmentRef::agility}) {
      sums[stat] += gear.*member;
      changes[stat++] += gear.*member - (own ? own->*member : 0);
    }
  }
};

}  // namespace

PaymentNBPWindowDefault* PaymentNBPWindowDefault::New(WindowGenerator& windows, const PaymentRef& payment,
                                                      const std::vector<const PaymentRef*>& payments,
                                                      int index) {
  return windows.OpenWith<PaymentNBPWindowDefault>(
      windows.PAYMENT_NBP, {}, [&](auto& window) { window.LoadPlatformDetails(payment, payments, index); });
}

PaymentNBPWindowDefault* PaymentNBPWindowDefault::NewForBoosters(WindowGenerator& windows,
                                                                 const std::vector<const BoosterRef*>& active,
                                                                 int index) {
  // Tested before a window opens, because LoadPlatformDetails needs at least one pair: with none,
  // its clamp would get -1 as the upper bound and there would be no payment to show.
  if (OffersOf(active).empty()) return nullptr;
  return windows.OpenWith<PaymentNBPWindowDefault>(
      windows.PAYMENT_NBP, {}, [&](auto& window) { window.LoadPlatformDetails(active, index); });
}

PaymentCustomWindowDefault* PaymentCustomWindowDefault::New(WindowGenerator& windows,
                                                            const PaymentRef* payment) {
  if (!payment) return nullptr;
  return windows.OpenWith<PaymentCustomWindowDefault>(
      windows.PAYMENT_CUSTOM, {}, [&](auto& window) { window.LoadPlatformDetails(*payment); });
}

// ---- every offer

const ItemRef* OfferWindow::item() const {
  // Null for a payment without item data. ShowOffer then asks for no contents, so `loaded` stays
  // false.
  return paymentRef->itemData ? paymentRef->itemData->itemRef() : nullptr;
}

void OfferWindow::ShowOffer(const PaymentRef& payment) {
  paymentRef = &payment;
  // Hidden until the contents are here, since SetCost isn't called before that.
  price->object()->SetActive(false);
  DoUpdate();
  CreateWindow();
  if (!item()) return;
  // Listening starts before the request goes out, so a change that comes ahead of the reply isn't
  // missed.
  Character::Playing()->AddListener(CharacterEvent::INVENTORY_CHANGE, this, &OfferWindow::OnInventoryChange);
  Character::Playing()->AddListener(CharacterEvent::CONSUMABLE_MODIFIER_CHANGE, this, &OfferWindow::DoUpdate);
  Ask(MerchantDALC::instance().doItemContents(item()->id, item()->itemType()),
      [this](auto& reply) { OnItemContents(reply); });
}

void OfferWindow::OnItemContents(const ServerObject& reply) {
  auto contents = ItemData::listFromServerObject(reply);
  std::erase_if(contents, [](auto& stack) { return !stack.itemRef(); });
  CreateAssets(contents);
  NBPItemsList::Rows rows;
  for (const auto& stack : contents) rows.push_back(std::make_shared<ItemData>(stack));
  itemsList->StartList();
  itemsList->SetItems(std::move(rows));
  price->object()->SetActive(true);
  SetCost();
  // Set once the list and the price are filled; the DoUpdate after it is the first that can turn
  // the buy button on.
  loaded = true;
  DoUpdate();
}

void OfferWindow::CreateAssets(const ItemData::List& contents) {
  OfferedOutfit outfit(contents);
  CharacterPuppetInfoDefault looks(
      {}, {.equipment = outfit.worn, .mounts = outfit.ridden, .showMount = bool(outfit.ridden)});
  if (auto* figure = windows().GetCharacterDisplay(looks)) {
    figure->SetCharacterDisplay(looks);
    figure->object()->SetParent(placeholderDisplay.get());
    // The scale depends on the measured height, so the figure is fitted now and again each time
    // its bounds are updated.
    figure->BOUNDS_UPDATED.Add(this, [this, figure] { FitFigure(*figure); });
    FitFigure(*figure);
    figure->object()->SetRenderLayer(object()->renderLayer);
  }
  for (int stat = 0; stat < std::ssize(outfit.sums); ++stat)
    engine::Layout::Open("ui/item/ItemTooltipStatTile", placeholderStats.get())
        ->Get<ItemTooltipStatTile>()
        ->LoadDetailsAsAs3(stat, outfit.sums[stat], outfit.changes[stat]);
}

// One that is too tall for its stage shrinks, with its feet where they are.
void OfferWindow::FitFigure(CharacterDisplay& figure) {
  constexpr float PUPPET_MOUNT_SCALE = 0.7f, ON_FOOT_OFFSET = -41, PART_OF_STAGE = 0.83f;
  bool rides = figure.hasMountEquipped();
  float room = placeholderDisplay->parent()->worldBox().height * PART_OF_STAGE;
  // Dividing by the present scale undoes an earlier fit; otherwise each further call would measure
  // a figure that is already shrunk.
  float height = figure.GetChildRenderersBounds().height / figure.object()->localScale().y;
  // With a room of 332, a figure 415 tall gets 332 / 415 = 0.8 on foot and stands at -41 * 0.8 =
  // -32.8. With a mount the smaller 0.7 wins and the offset is 0.
  float scale = std::min(rides ? PUPPET_MOUNT_SCALE : 1, height > room ? room / height : 1);
  figure.object()->SetLocalScale(scale);
  figure.object()->SetLocalPosition({0, rides ? 0 : ON_FOOT_OFFSET * scale, 0});
}

bool OfferWindow::allowPurchase() const {
  // `loaded` has to come first: it is set only after a reply for an item, so past it item() isn't
  // null.
  return loaded && !(item()->unique && Character::Playing()->inventory.hasOwnedItem(item()));
}

void OfferWindow::DoUpdate() { Util::SetButton(buyBtn.get(), allowPurchase() && !purchasing); }

void OfferWindow::OnInventoryChange() {
  DoUpdate();
  // While the contents are on their way allowPurchase is false as well, so without the test of
  // `loaded` any inventory change would close the window early.
  if (loaded && !allowPurchase()) OnClose();
}

void OfferWindow::OnBuyBtn() {
  // Set before the checkout starts, so the button is off while it runs and a second click can't
  // start another.
  purchasing = true;
  DoUpdate();
  // Captures no `this`: the window is a Ref that is tested before use, and the item is copied, so
  // both outcomes can be handled without the window.
  auto onEnd = [window = Ref(this), bought = *paymentRef->itemData,
                companion = companion()](const Checkout::Outcome& outcome) {
    if (window) window->purchasing = false, window->DoUpdate();
    if (outcome.success) return Unpack(bought, companion);
    // A failure gets a message here only where Checkout isn't available.
    if (!Checkout::IsAvailable()) windows().ShowError(outcome.reason);
  };
  Checkout::Start(*paymentRef, onEnd);
}

// ---- bundles

void PaymentNBPWindowDefault::LoadPlatformDetails(const PaymentRef& payment,
                                                  const std::vector<const PaymentRef*>& payments, int index) {
  paymentsNBPZ = payments;
  itemIndex = index;
  // The list, if there is one, decides, and `payment` is ignored. An index outside of it makes
  // at() throw.
  SetPaymentRef(payments.empty() ? payment : *payments.at(index));
}

void PaymentNBPWindowDefault::LoadPlatformDetails(const std::vector<const BoosterRef*>& active, int index) {
  // Both lists grow in step, so itemIndex fits either.
  for (auto [booster, payment] : OffersOf(active)) {
    boosters.push_back(booster);
    paymentsNBPZ.push_back(payment);
  }
  // The index may come from a longer list: with 3 pairs, 5 becomes 2.
  itemIndex = std::clamp(index, 0, int(boosters.size()) - 1);
  // The lists are a snapshot, so a change of boosters opens the window anew at the first page.
  Character::Playing()->BOOSTER_CHANGED.Add(this, [this](const BoosterRef*) {
    if (!scrollingOut) Reopen(0);
  });
  SetPaymentRef(*paymentsNBPZ[itemIndex]);
}

// Needs paymentsNBPZ, boosters and itemIndex to be set already.
void PaymentNBPWindow::SetPaymentRef(const PaymentRef& payment) {
  int count = int(paymentsNBPZ.size());
  topperTxt->SetText(Util::ParseString(payment.name()));
  descTxt->SetText(Util::ParseString(payment.desc()));
  pages->SetActive(count > 0);
  // Counts from 1: index 0 of 3 reads 1/3, with only the right arrow on. Without a list the count
  // is 0, which hides the pages and turns both arrows off.
  starsTxt->SetText(fmt::format("{}/{}", itemIndex + 1, count));
  Util::SetButton(arrowLeftBtn.get(), itemIndex > 0);
  Util::SetButton(arrowRightBtn.get(), itemIndex < count - 1);
  ShowOffer(payment);
  ShowTime(payment);
}

void PaymentNBPWindow::ShowTime(const PaymentRef& payment) {
  auto* booster = boosters.empty() ? nullptr : boosters[itemIndex];
  // An end date of the booster comes first; a booster without a start counts from now.
  if (booster && booster->endDate()) {
    timeBar->SetByRealEndTime(*booster->endDate(), booster->startDate().value_or(DateRef::Now()));
  } else if (paymentsNBPZ.empty()) {
    timeBar->SetMaxValueMilliseconds(VariableBook::Get().nbpMilliseconds);
    timeBar->SetCurrentValueMilliseconds(Character::Playing()->nbpMilliseconds());
    // The broadcast goes out before the window closes.
    timeBar->COMPLETE.Add(this, [this] {
      Character::Playing()->Broadcast(CharacterEvent::NBP_DATE_CHANGE);
      OnClose();
    });
  } else {
    // No time limit is known, which includes a booster without an end date, so the bar gives way
    // to the payment's box text.
    timeBar->object()->parent()->SetActive(false);
    timeTxt->SetText(Util::ParseString(payment.box()));
  }
}

void PaymentNBPWindow::SetCost() { price->ShowMoney(Util::ParseString(paymentRef->cost)); }

void PaymentNBPWindow::OnArrowBtn(int step) { Reopen(itemIndex + step); }

// Hands on only the index, not the lists of this window. Whether it holds boosters decides which
// kind is opened.
void PaymentNBPWindow::Reopen(int index) {
  DoDestroy();
  boosters.empty() ? windows().ShowNBPZ(index) : windows().ShowBoosters(index);
}

// ---- the VIP booster

void PaymentCustomWindowDefault::LoadPlatformDetails(const PaymentRef& payment) {
  // Has to come first, because it sets paymentRef, from which item() reads.
  ShowOffer(payment);
  topperTxt->SetText(Util::ToUpper(Language::GetString(LanguageLink::UI_VIPGOR)));
  if (!item()) return;
  descTxt->SetText(Util::ParseString(item()->desc()));
  descTxtR->SetText(Util::ParseString(item()->coloredName()));
}

bool PaymentCustomWindowDefault::allowPurchase() const {
  return OfferWindow::allowPurchase() &&
         std::ranges::none_of(Character::Playing()->consumableModifiers(), [](auto& boost) {
           // The boost that runs belongs to the companion, whose id is 3 above its item's. An
           // active 3034 gives 3031, a VIP item, so one running boost blocks all three offers.
           return boost->isActive() && IsVipItem(boost->consumableRef->id - VIP_ITEMS);
         });
}

const ConsumableRef* PaymentCustomWindowDefault::companion() const {
  // 3031 leads to 3034. Other items have no companion.
  return IsVipItem(item()->id) ? ConsumableBook::Lookup(item()->id + VIP_ITEMS) : nullptr;
}

void PaymentCustomWindowDefault::SetCost() {
  // Without a matching shop offer the flag is false, the same as for a mult of 1.
  auto* offer = ShopBook::FindVipgor(item());
  price->ShowItem(*item(), 1, offer && offer->mult != 1);
}

}  // namespace stelmaran
