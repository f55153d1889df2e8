#include "social/guild/home/GuildMainPanel.h"

#include "character/model/Character.h"
#include "core/Util.h"
#include "core/util/Interface.h"
#include "core/util/Literal.h"
#include "data/VariableBook.h"
#include "data/language/Language.h"
#include "data/language/LanguageLink.h"
#include "net/areas/GuildDALC.h"
#include "session/Project.h"
#include "social/guild/hall/GuildInventoryWindow.h"
#include "social/guild/running/GuildOptionsWindow.h"
#include "social/guild/running/GuildPerksWindow.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/model/Tutorial.h"
#include "world/town/Instance.h"

namespace stelmaran {

namespace {

// The server's lines end with a lone carriage return, those of a text field with a line feed.
std::string WithLineEnds(const std::string& text, char end) {
  std::string changed;
  for (size_t i = 0; i < text.size(); ++i) {
    if (text.compare(i, 2, "\r\n") == 0) ++i;
    changed += text[i] == '\r' || text[i] == '\n' ? end : text[i];
  }
  return changed;
}

bool IsInGuildHall() {
  auto& place = Current::project().instance;
  return place && place->instanceRef->type == InstanceRef::INSTANCE_TYPE_GUILD;
}

}  // namespace

// ---- the message

void GuildMessageBox::LoadDetails(GuildScreen& owner) {
  window = &owner;
  nameTxt->Get<Text>()->SetText(Language::GetString(LanguageLink::UI_MESSAGE) + ":");
  contentTxt->characterLimit = VariableBook::Get().guildMessageLimit;
  DoUpdate();
}

void GuildMessageBox::SetMessage(const std::string& stored) {
  contentTxt->SetText(WithLineEnds(stored, '\n'));
  message = contentTxt->text();
  CheckButtons();
}

void GuildMessageBox::DoUpdate() {
  bool mayWrite = GuildScreen::May(Guild::PERMISSION_MESSAGE);
  contentTxt->readOnly = !mayWrite;
  emptyTxt->SetText(
      mayWrite ? Language::GetString(LanguageLink::UI_GUILD_MESSAGEBOX_EMPTY, {Tutorial::GetCursorText()})
               : Language::GetString(LanguageLink::UI_GUILD_MESSAGEBOX_UNAVAILABLE));
  if (!mayWrite) contentTxt->SetText(message);
  CheckButtons();
}

// Who has clicked needn't be told to.
void GuildMessageBox::OnSelect() {
  if (!contentTxt->readOnly) emptyTxt->SetText("");
}

bool GuildMessageBox::isDraft() const {
  return GuildScreen::May(Guild::PERMISSION_MESSAGE) && contentTxt->text() != message;
}

void GuildMessageBox::CheckButtons() {
  draftButtons->SetActive(isDraft());
  nameTxt->SetActive(!isDraft());
}

// In as many steps as the message has paragraphs.
void GuildMessageBox::OnArrowBtn(int down) {
  if (!contentTxt->overflows()) return;
  float step = 1.f / float(std::ranges::count(contentTxt->text(), '\n') + 1);
  contentTxt->SetScrollPosition(std::clamp(contentTxt->scrollPosition() + float(down) * step, 0.f, 1.f));
}

void GuildMessageBox::OnSaveBtn() {
  window->Ask(GuildDALC::instance().doSaveMessage(WithLineEnds(contentTxt->text(), '\r')),
              [this](auto& reply) { SetMessage(reply.GetText(Keys::GUILD_MESSAGE)); });
}

void GuildMessageBox::OnClearBtn() { contentTxt->SetText(""); }

void GuildMessageBox::OnCancelBtn() { SetMessage(message); }

// ---- the tab

void GuildMainPanel::LoadDetails(GuildScreen& owner) {
  window = &owner;
  auto& hero = *Character::Playing();
  hero.AddListener(CharacterEvent::GUILD_MEMBER_CHANGE, this, &GuildMainPanel::UpdateMembers);
  hero.AddListener(CharacterEvent::GUILD_PERMISSIONS_CHANGE, guildMessageBox.get(),
                   &GuildMessageBox::DoUpdate);
  window->guild()->AddListener(CharacterEvent::GUILD_PERKS_CHANGE, this, &GuildMainPanel::UpdateMembers);
  initialsTxt->SetText(Util::ParseGuildInitials(Util::Literal(window->guild()->initials), true));
  guildMessageBox->LoadDetails(owner);
  UpdateButtons();
  UpdateMembers();
  DoLoadData();
}

void GuildMainPanel::DoLoadData() {
  SetData(nullptr);
  window->Ask(
      GuildDALC::instance().doLoadData(),
      [this](auto& reply) { SetData(std::make_shared<GuildData>(GuildData::fromServerObject(reply))); },
      {.loading = false});
}

void GuildMainPanel::SetData(std::shared_ptr<GuildData> data) {
  guildData = std::move(data);
  object()->GetOrAdd<engine::GroupAlpha>()->interactable = bool(guildData);
  if (guildData) guildMessageBox->SetMessage(guildData->message);
  UpdateExp();
}

void GuildMainPanel::SetInventory(const Inventory& latest) {
  if (guildData) guildData->inventory = latest;
}

void GuildMainPanel::UpdateExp() {
  levelTxt->SetText(guildData ? Util::NumberFormat(guildData->level) : "-");
  if (!guildData) {
    expTxt->SetText("-");
    return expBar->UpdateBar(0, 10);
  }
  int64_t base = Guild::getLevelExp(guildData->level);
  int64_t progress = guildData->exp - base, span = Guild::getLevelExp(guildData->level + 1) - base;
  expTxt->SetText(Util::NumberFormat(progress) + " / " + Util::NumberFormat(span));
  expBar->UpdateBar(double(progress), double(span));
}

void GuildMainPanel::UpdateMembers() {
  auto* guild = window->guild();
  if (!guild) return;
  size_t online = guild->getOnlineMembers(false).size();
  onlineMembersTxt->SetText(Language::GetString(
      online > 1 ? LanguageLink::UI_GUILDMATES_ONLINE_COUNT : LanguageLink::UI_GUILDMATE_ONLINE_COUNT,
      {Util::NumberFormat(online)}));
  membersTxt->SetText(Util::NumberFormat(guild->members.size()) + "/" +
                      Util::NumberFormat(Character::Playing()->getGuildMemberLimit()));
  UpdateExp();  // the windows that share the guild's state may have renewed it
}

void GuildMainPanel::UpdateButtons() {
  hallTxt->SetText(Language::GetString(IsInGuildHall() ? LanguageLink::UI_TOWN : LanguageLink::UI_HALL));
  Util::SetButton(hallBtn.get(), bool(Current::project().instance));
}

void GuildMainPanel::OnOptionsBtn() { window->windows().NewGuildOptionsWindow(guildData); }

void GuildMainPanel::OnInventoryBtn() { window->windows().NewGuildInventoryWindow(guildData); }

void GuildMainPanel::OnPerksBtn() { window->windows().NewGuildPerksWindow(guildData); }

void GuildMainPanel::OnHallBtn() {
  int goal = IsInGuildHall() ? InstanceRef::INSTANCE_TYPE_TOWN : InstanceRef::INSTANCE_TYPE_GUILD;
  Current::project().DoEnterInstance(InstanceBook::GetFirstInstanceByType(goal));
  window->CloseWithoutConfirmation();
}

}  // namespace stelmaran
