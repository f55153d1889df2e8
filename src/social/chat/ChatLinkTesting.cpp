#include "social/chat/ChatLinkTesting.h"

#include "character/model/Character.h"
#include "character/profile/CharacterProfileWindow.h"
#include "social/chat/ChatStream.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"

namespace stelmaran {

void ChatLinkTesting::OnFirstFrame() {
  if (auto* stream = Get<ChatStream>()) stream->LINK_CLICKED.Add(this, &ChatLinkTesting::OnLinkClicked);
}

void ChatLinkTesting::OnLinkClicked(const std::string&) {
  if (auto* hero = Character::Playing())
    Current::windows().NewCharacterProfileWindow(hero->toCharacterData(), false);
}

}  // namespace stelmaran
