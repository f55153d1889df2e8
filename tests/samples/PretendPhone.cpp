/*
 * Stands in for a phone's services, so that the sign-in, payments and videos can be played through
 * without one. UsePretendPhone puts the fakes in place, except for the wallet, which comes only
 * with its own word. Answers arrive through Soon, a moment after the call, and what the player has
 * to decide is asked on a sheet. A payment ends in a receipt, which TellOfPayment announces to the
 * audit and then sends to the server that STELMARAN_SERVER names.
 */
#include "tests/samples/PretendPhone.h"

#include <SDL_hints.h>

#include "character/model/Character.h"
#include "core/Lookups.h"
#include "data/AppInfo.h"
#include "data/config/LaunchOption.h"
#include "engine/scene/Layout.h"
#include "engine/system/Advertising.h"
#include "engine/system/Http.h"
#include "engine/system/PhoneStore.h"
#include "engine/system/PlatformAccount.h"
#include "engine/system/PlatformWallet.h"
#include "engine/system/PublisherSdk.h"
#include "engine/system/Walk.h"
#include "engine/system/WallClock.h"
#include "startup/Current.h"
#include "tests/samples/Audit.h"
#include "ui/framework/WindowGenerator.h"

using namespace engine;
using namespace stelmaran;

namespace {

// Owner of the delayed answers and of the listeners on requests. It is static, so these aren't
// bound to the life of a sheet.
const Mortal pretendPhone;

// The caller finishes its own work before `answer` runs. What `answer` captures must still be
// there by then.
void Soon(std::function<void()> answer, float seconds = 0.05f) {
  Routines::CallLater(&pretendPhone, "answer", {seconds}, std::move(answer));
}

// The publisher's service keeps what the server hasn't answered yet.
void Deliver(const std::string& url) {
  auto request = Http::Instance().Post(url, {});
  request->completed.Add(&pretendPhone, [url, &request = *request] {
    // Status 0 counts as no answer, and the same URL goes out again after two seconds, however
    // often that takes. Another status ends it, even a refusal.
    if (request.Status() == 0) Soon([url] { Deliver(url); }, 2);
  });
}

void TellServer(const std::string& query) {
  const char* server = std::getenv("STELMARAN_SERVER");
  // `query` must bring its own question mark, since the hero is joined on with "&":
  // "offers?credits=25" becomes "offers?credits=25&hero=1" for hero 1. Somebody must be playing
  // already.
  Deliver(fmt::format("{}/{}&hero={}", server ? server : "", query, Character::Playing()->id));
}

// A sheet of the phone's own, above everything. Without a text for `yesBtn` it has only the other button.
Object* ShowPhoneSheet(const std::string& title, const std::string& text, const std::string& yes,
                       std::function<void(bool)> then) {
  Object* sheet = Layout::Open("ui/sample/PretendSheet", Current::windows().canvas.get());
  sheet->FindBelow("titleTxt")->Get<Text>()->SetText(title);
  sheet->FindBelow("descTxt")->Get<Text>()->SetText(text);
  sheet->FindBelow("yesBtn")->GetBelow<Text>()->SetText(yes);
  sheet->FindBelow("yesBtn")->SetActive(!yes.empty());
  for (bool agreed : {true, false})
    sheet->FindBelow(agreed ? "yesBtn" : "noBtn")->Get<Button>()->clicked.Add(sheet, [sheet, then, agreed] {
      sheet->Destroy();
      // `then` is copied along and runs after the click is over, so it doesn't depend on the sheet
      // that has just been destroyed.
      Soon([then, agreed] { then(agreed); });
    });
  return sheet;
}

class PretendAccount : public PlatformAccount {
  std::string GetUserId() const override { return "mara@example.org"; }
  std::string GetUserName() const override { return "Mara"; }
  int GetAvailability() override { return AVAILABLE; }
  void CheckDependencies(Answer answer) override {
    Soon([answer] { answer(""); });
  }
  void SignIn(Answer answer) override { CheckDependencies(answer); }
  void RequestServerCode(std::function<void(const std::string&)> then) override {
    Soon([then] { then("pretend"); });
  }
  void Authenticate(const std::string&, std::function<void(const Authenticated&)> then) override {
    Soon([this, then] { then({.userId = GetUserId(), .userName = GetUserName()}); });
  }
};

void AskForPayment(const std::string& product, std::function<void(bool)> then) {
  ShowPhoneSheet("Pretend payment", product + "\nNo real money is involved.", "Pay", std::move(then));
}

// NewReceipt writes this in front and TellOfPayment cuts it off by its length, so a receipt has to
// begin with it.
constexpr std::string_view OF_PRODUCT = "product=";

std::string NewReceipt(const std::string& product) {
  return fmt::format("{}{}&order={}", OF_PRODUCT, product, WallClock::Now().time_since_epoch().count());
}

void TellOfPayment(const std::string& receipt) {
  // From "product=gems&order=5" this takes the 4 characters from position 8 up to the "&" at 12:
  // "gems". The audit hears of it first, so that it expects the payment before the server can act
  // on it.
  driver::Audit::ExpectPayment(receipt.substr(OF_PRODUCT.size(), receipt.find('&') - OF_PRODUCT.size()));
  TellServer("receipts?" + receipt);
}

class PretendStore : public PhoneStore {
  void Start(const Products&) override {
    Soon([this] { started.Raise(); });
  }
  bool Knows(const std::string&) const override { return true; }
  void Buy(const std::string& product) override {
    AskForPayment(product, [this, product](bool pays) {
      if (!pays) return purchaseFailed.Raise(product, "The purchase was cancelled.");
      purchased.Raise({product, NewReceipt(product)});
    });
  }
};

// The publisher's platforms tell the server themselves.
class PretendWallet : public PlatformWallet {
  void Pay(const std::string& product, std::function<void(bool)> result) override {
    AskForPayment(product, [product, result](bool pays) {
      // On Steam only the result goes back to the game, and no receipt is sent from here.
      if (pays && AppInfo::platform != AppInfo::PLATFORM_STEAM) TellOfPayment(NewReceipt(product));
      result(pays);
    });
  }
};

// "wallet 7", after the login: from now on the game pays as on that platform.
const Walk::Word walletWord{"wallet", [](const std::vector<std::string>& words) {
                              AppInfo::platform = std::stoi(words.at(1));
                              PlatformWallet::Use(std::make_unique<PretendWallet>());
                              return std::string();
                            }};

// "receipt PRODUCT": the store tells only now of a payment that was made before.
const Walk::Word receiptWord{
    "receipt", [](const std::vector<std::string>& words) {
      // Goes straight to those who listen for purchases, without a sheet. The receipt gets its
      // order number now, from the clock.
      PhoneStore::Get().purchased.Raise({words.at(1), NewReceipt(words.at(1)), "", true});
      return std::string();
    }};

class PretendPublisher : public PublisherSdk {
  bool Exists() const override { return true; }
  std::string GetGameAuthToken() const override { return "mara@example.org"; }
  void FinishPurchase(const std::string& result, const std::string& receipt, const std::string&,
                      const std::string&) override {
    if (result == "SUCCESS") TellOfPayment(receipt);
  }
};

class PretendAds : public Advertising {
  bool IsRewardedVideoReady() const override { return true; }
  void ShowRewardedVideo(const std::string& placement) override {
    // Closing the sheet early raises only videoClosed. The Ref is then empty when the three
    // seconds are over, so the reward is skipped and videoClosed isn't raised twice.
    Ref<Object> video = ShowPhoneSheet("Pretend video", "Three seconds of nothing at all.", "",
                                       [this](bool) { videoClosed.Raise(); });
    Soon(
        [this, video, placement] {
          if (!video) return;
          video->Destroy();
          rewarded.Raise(placement);
          videoClosed.Raise();
        },
        3);
  }
  void ShowOfferwall() override {
    ShowPhoneSheet("Pretend offerwall", "Answer a survey for 25 gems.", "Answer", [this](bool answered) {
      // The same 25 that the sheet promises; change both together.
      if (answered) TellServer("offers?credits=25");
      Soon([this] { offerwallClosed.Raise(); }, 0.5f);
    });
  }
};

PreparingOption phoneOption{"--phone", "", "plays as on a phone, by finger, with pretend payments and videos",
                            [](auto&) {
                              UsePretendPhone();
                              SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "1");
                            }};

}  // namespace

void UsePretendPhone() {
  AppInfo::platform = AppInfo::PLATFORM_ANDROID;
  // In a build that isn't live, all payments are one product.
  auto& config = Lookups::Get().configText;
  // The former lookup is copied into the new one, which asks it for all paths but these three.
  // Calling `config` there instead would never end, as it is a reference to the very function
  // being replaced.
  config = [usual = config](std::string_view path) {
    static const std::map<std::string_view, std::string> phone{
        {"live", "true"},
        {"RevU", R"({"Android": ""})"},
        {"RevU/Android", "https://stelmaran.example/surveys?player="}};
    return phone.contains(path) ? phone.at(path) : usual(path);
  };
  PlatformAccount::Use(std::make_unique<PretendAccount>());
  PhoneStore::Use(std::make_unique<PretendStore>());
  PublisherSdk::Use(std::make_unique<PretendPublisher>());
  Advertising::Use(std::make_unique<PretendAds>());
}
