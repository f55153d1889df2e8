/*
 * Reads the current mutes and the log of past ones from the server, and gives a log entry a color
 * by how long its mute lasted. The color depends on where the duration stands among the book's
 * chatMuteSeconds, not on the seconds themselves.
 */
#include "social/model/ChatMuteData.h"

#include "core/util/Markup.h"
#include "data/VariableBook.h"
#include "net/ServerConstants.h"

using namespace stelmaran::ServerConstants;

namespace stelmaran {

std::vector<ChatMuteData> ChatMuteData::listFromServerObject(const ServerObject& params) {
  std::vector<ChatMuteData> mutes;
  for (const auto& mute : params.GetObjects(CHAT_LIST))
    mutes.push_back({mute.GetInt(CHARACTER_ID), mute.GetText(CHARACTER_NAME),
                     mute.GetLong(CHARACTER_CHAT_MUTE_TIME), mute.GetInt(CHARACTER_CHAT_MUTE_REASON)});
  return mutes;
}

std::vector<ChatMuteLogData> ChatMuteLogData::listFromServerObject(const ServerObject& params) {
  std::vector<ChatMuteLogData> log;
  for (const auto& entry : params.GetObjects(CHAT_MUTES))
    log.push_back({.id = entry.GetInt(CHAT_MUTE_ID),
                   .date = Util::GetDateFromString(entry.GetText(CHAT_MUTE_DATE)),
                   .characterID = entry.GetInt(CHAT_MUTE_CHARACTER_ID),
                   .characterName = entry.GetText(CHAT_MUTE_CHARACTER_NAME),
                   .moderatorID = entry.GetInt(CHAT_MUTE_MODERATOR_ID),
                   .moderatorName = entry.GetText(CHAT_MUTE_MODERATOR_NAME),
                   .duration = entry.GetInt(CHAT_MUTE_DURATION),
                   .reason = entry.GetInt(CHAT_MUTE_REASON)});
  return log;
}

unsigned ChatMuteLogData::severityColor() const {
  constexpr unsigned COLOR_MIN = 0x00FF00, COLOR_MAX = 0xFF0000;
  int steps = int(VariableBook::Get().chatMuteSeconds.size()) - 1;
  // Five durations make four steps, so index 2 gives 2 / 4 = 0.5, halfway between the colors. With
  // one duration or none, steps is 0 or -1 and severity stays 0, which avoids a division by zero.
  float severity = steps > 0 ? float(VariableBook::GetChatMuteSecondsIndex(duration)) / float(steps) : 0;
  // The mask leaves the 24 bits of red, green and blue.
  return Util::InterpolateColor(COLOR_MIN, COLOR_MAX, severity) & 0xFFFFFF;
}

}  // namespace stelmaran
