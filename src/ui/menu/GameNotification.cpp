/*
 * Queues notifications and shows the front one in a banner that slides in and out. Add lets the
 * entry's NotificationKind compose the text, then appends it; ShowNotification fills the banner
 * from the front, and a timer or an answer leads to ForceNotificationEnd, which pops it and shows
 * the next. The shown entry stays at the front of the queue until then, so code that removes
 * entries has to treat the front apart. Slide moves the whole banner, while FitText sets its width
 * for each text.
 */
#include "ui/menu/GameNotification.h"

#include "data/language/Language.h"
#include "engine/draw/Canvas.h"
#include "engine/input/Pointers.h"
#include "engine/text/RichText.h"
#include "startup/Current.h"
#include "startup/GameData.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/menu/NotificationKind.h"

namespace stelmaran {

using namespace engine;

namespace {

constexpr float BESIDE_TEXT = 72;  // of the banner's width

}  // namespace

void GameNotification::OnCreated() {
  if (auto& windows = GameData::instance().windowGenerator)
    windows->CHANGE.Add(this, [this] {
      // The open windows decide how high the banner sits, so a change among them slides it to its
      // new place.
      if (!entries.empty()) Slide(true);
    });
}

// ---- the queue

void GameNotification::Add(Entry entry) {
  // Compose comes first: it can refuse the entry, and for a guild invitation it also fills in the
  // guildID used on the next line.
  if (!NotificationKind::Of(entry.type).Compose(entry)) return;
  if (entry.type == TYPE_GUILD_INVITE) AwaitGuildAnswer(entry.guildID);
  entries.push_back(std::move(entry));
  // Only an entry that lands in an empty queue shows at once; a later one waits behind the front.
  if (entries.size() == 1) ShowNotification();
  Slide(true);
}

void GameNotification::ForceNotificationEnd() {
  // Without this, a timer still running for an entry that was answered early would end the next
  // one too soon.
  endTimer.Kill();
  if (entries.empty()) return;
  entries.pop_front();
  if (!entries.empty()) ShowNotification();
  Slide(!entries.empty());
}

void GameNotification::RemoveIf(const std::function<bool(const Entry&)>& condition) {
  if (entries.empty()) return;
  bool endsShown = condition(entries.front());
  // The front is left out because its end also needs the timer stopped and the next entry shown.
  // With A, B, A queued and A unwanted, this drops the last A, and ForceNotificationEnd then
  // replaces the first with B.
  entries.erase(std::remove_if(entries.begin() + 1, entries.end(), condition), entries.end());
  if (endsShown) ForceNotificationEnd();
}

void GameNotification::RemoveNotificationType(int type) {
  RemoveIf([type](const Entry& entry) { return entry.type == type; });
}

// The invitation may also be answered in the guild's own window.
void GameNotification::AwaitGuildAnswer(int guildID) {
  auto* hero = Character::Playing();
  if (!hero) return;
  // OnGuildInviteChange drops invitations that the hero doesn't hold, so this one has to be on the
  // hero's list before the next change is raised.
  if (!hero->GuildInviteExists(guildID)) hero->guildInvites.push_back(guildID);
  // Removing first keeps a single registration, however many invitations come.
  hero->RemoveListener(CharacterEvent::GUILD_INVITE_CHANGE, this, &GameNotification::OnGuildInviteChange);
  hero->AddListener(CharacterEvent::GUILD_INVITE_CHANGE, this, &GameNotification::OnGuildInviteChange);
}

void GameNotification::OnGuildInviteChange() {
  RemoveIf([](const Entry& entry) {
    return entry.type == TYPE_GUILD_INVITE && !Character::Playing()->GuildInviteExists(entry.guildID);
  });
}

// ---- on the screen

void GameNotification::ShowNotification() {
  const Entry& entry = entries.front();
  auto& kind = NotificationKind::Of(entry.type);
  icon->sprite = FindSprite(fmt::format("assets/menu/{}", kind.icon));
  contentTxt->SetText(entry.text);
  // The same condition as in OnContentClick; if they differ, the text catches clicks that do
  // nothing, or misses those it should take.
  contentTxt->Get<Image>()->catches = kind.selects && entry.charID > 0;
  for (size_t i = 0; i < answers.size(); ++i) {
    auto label = kind.answers[i].label;
    answers[i]->object()->SetActive(!label.empty());
    answers[i]->object()->GetBelow<Text>(true)->SetText(Language::GetString(label));
  }
  FitText();

  contentTxt->color.a = 0;
  contentTxt->object()->SetLocalScale(0.9f);
  Tween::Alpha(contentTxt, 1, ANIMATION_SPEED).InRealTime();
  Tween::Scale(contentTxt->object(), {1, 1, 1}, ANIMATION_SPEED).Ease(Easing::OutBack).InRealTime();
  // Returning before the timer is set leaves a question on the screen until something else ends
  // it.
  if (entry.duration <= 0) return;
  endTimer = Tween::Wait(this, ANIMATION_SPEED + entry.duration);
  endTimer.InRealTime().Then(this, &GameNotification::ForceNotificationEnd);
}

// A longer text has smaller letters, then a second line, and at last still smaller ones.
void GameNotification::FitText() {
  constexpr float narrowest = 200, widest = 380, usualSize = 15, sizeOfLonger = 12;
  constexpr size_t longer = 30;  // characters
  // The length counts the shown characters, without markup: 30 still get size 15, and 31 get size
  // 12.
  contentTxt->fontSize = contentTxt->maxSize =
      Util::Length(RichText(contentTxt->text, true).shown) > longer ? sizeOfLonger : usualSize;
  contentTxt->autoSize = false;
  // The width is measured at the fixed size, so automatic sizing is off until it is known. A
  // preferred 250.2 gives 253, a shorter text stops at 200 and a longer one at 380; with the rest
  // of the banner that makes 272 to 452.
  float width = std::clamp(std::ceil(contentTxt->Preferred(Axis::Width)) + 2, narrowest, widest);
  contentTxt->autoSize = true;
  contentTxt->object()->SetSize({width, contentTxt->object()->size().y});
  Vector2 size{width + BESIDE_TEXT, bg->size().y};
  banner->activeSelf() ? void(Tween::SizeDelta(bg, size, ANIMATION_SPEED / 2).InRealTime())
                       : bg->SetSize(size);
}

// Below the currencies, or over a window at the very top.
void GameNotification::Slide(bool in) {
  auto& windows = Current::windows();
  if (!banner->activeSelf())
    windows.CONTAINER->AddToLayer(object(), GameContainer::LAYER_NOTIFICATION, {false, false, false});

  // Out is 90 above the anchor. In is 0 when the windows have a dialog offset, and 40 lower
  // otherwise.
  Vector2 place{0, !in ? OFFSET_Y : windows.HasDialogOffset() ? 0 : -40};
  // A hidden banner starts from outside, while a visible one goes on from wherever it is.
  if (!banner->activeSelf()) banner->SetAnchoredPosition({0, OFFSET_Y});
  banner->SetActive(true);
  auto* fade = banner->Get<GroupAlpha>();
  // A banner on its way out stops taking input at once, not when it has faded.
  fade->interactable = fade->blocksInput = in;

  // An unfinished slide out would otherwise still switch the banner off at its end, even after a
  // new entry had called it back.
  motion.Kill();
  Sequence both(this);
  both.Insert(0, Tween::AnchoredPosition(banner, place, ANIMATION_SPEED));
  both.Insert(0, Tween::Alpha(fade, in, ANIMATION_SPEED));
  both.Ease(Easing::Linear).InRealTime().Then(this, [this, in] { banner->SetActive(in); });
  motion = both;
}

void GameNotification::OnAnswerBtn(int index) {
  if (entries.empty()) return;
  // A copy, because ForceNotificationEnd pops the front before the action gets to read it. The
  // answer itself lies in the constant table and stays valid.
  Entry entry = entries.front();
  auto& answer = NotificationKind::Of(entry.type).answers.at(size_t(index));
  if (answer.endsEntry) ForceNotificationEnd();
  if (answer.act) answer.act(entry);
}

void GameNotification::OnContentClick() {
  if (entries.empty() || !NotificationKind::Of(entries.front().type).selects || entries.front().charID < 1)
    return;
  Current::windows().ShowPlayer(entries.front().charID);
  Pointers::Used().Raise();
}

}  // namespace stelmaran
