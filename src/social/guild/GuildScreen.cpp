/*
 * Gives the guild windows their access to the hero's guild, their prompts and a short visual
 * effect. A window that opens through CreateForMembers closes itself at the hero's next
 * GUILD_CHANGE event.
 */
#include "social/guild/GuildScreen.h"

#include "character/model/Character.h"
#include "core/util/Markup.h"
#include "data/language/Language.h"
#include "engine/scene/Layout.h"
#include "items/model/goods/CurrencyBook.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

// Null without a hero as well as without a guild, so test it before use. The pointer shares no
// ownership and should not be kept.
CharacterGuildData* GuildScreen::guild() {
  auto* hero = Character::Playing();
  return hero ? hero->guildData().get() : nullptr;
}

void GuildScreen::CreateForMembers() {
  Character::Playing()->AddListener(CharacterEvent::GUILD_CHANGE, this, &GuildScreen::OnMembershipChange);
  CreateWindow();
}

void GuildScreen::Confirm(std::string_view titleLink, std::string_view questionLink,
                          const std::vector<std::string>& values, std::function<void()> onYes) {
  Prompt(Language::GetString(titleLink), Language::GetString(questionLink, values), std::move(onYes));
}

void GuildScreen::ExplainCurrency(int currencyID) {
  windows().NewConfirmMessageWindow(CurrencyRef::GetCurrencyName(currencyID),
                                    Util::ParseString(CurrencyRef::GetCurrencyDesc(currencyID)));
}

void GuildScreen::Flourish(Object* behind, std::string_view sound) {
  constexpr float seconds = 1.2f;
  PlaySound(sound);
  Object* rays = engine::Layout::Open("ui/guild/Flourish", behind);
  // The rays reach full size after 0.6 seconds and turn for 1.2. The fade starts at 0.6, ends with
  // the turn, and then destroys them.
  engine::Tween::Scale(rays, {1, 1, 1}, seconds / 2);
  engine::Tween::Rotation(rays, {0, 0, -60}, seconds);
  engine::Tween::Alpha(rays->Get<Image>(), 0, seconds / 2).Delay(seconds / 2).Then(rays, [rays] {
    rays->Destroy();
  });
}

}  // namespace stelmaran
