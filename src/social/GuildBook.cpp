#include "social/GuildBook.h"

#include "data/GuildBookData.h"

namespace stelmaran {

engine::Routine GuildBook::Init(XMLBook::Progress onUpdatedProgress) {
  return Convert(XMLBook::instance().guildBook, &GuildBookData::lstItem, std::move(onUpdatedProgress));
}

}  // namespace stelmaran
