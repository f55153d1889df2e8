#include "social/GuildBook.h"

#include "data/GuildBookData.h"

namespace stelmaran {

engine::Routine GuildBook::Init(XMLBook::Progress onUpdatedProgress) {
  return Convert(XMLBook::instance().guildBook->lstItem, std::move(onUpdatedProgress));
}

}  // namespace stelmaran
