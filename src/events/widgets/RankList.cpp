/*
 * Shows leaderboard rows for players or guilds, marks the own one and opens other players'
 * profiles. SetRows copies the entries and starts the list, whose holders are then reused as it
 * scrolls.
 */
#include "events/widgets/RankList.h"

#include "character/model/Character.h"
#include "core/Util.h"
#include "startup/Current.h"
#include "ui/framework/WindowGenerator.h"
#include "ui/framework/widgets/SpriteLibraries.h"

namespace stelmaran {

namespace {

// The type decides which id to compare, as a player and a guild may share a number. An entry that
// isn't a player's is taken for a guild's, and a hero without a guild owns none of those.
bool IsOwnRow(const LeaderboardData& entry) {
  const Character* hero = Character::Playing();
  if (!hero) return false;
  if (entry.type == LeaderboardData::TYPE_PLAYER) return entry.id == hero->id;
  return hero->guildData() && entry.id == hero->guildData()->id;
}

}  // namespace

void RankList::SetRows(const std::vector<LeaderboardData>& rows, float valueDivider) {
  // Set before the items, since drawing a row divides by it; it must not be 0. A value of 1250
  // with a divider of 100 is formatted as 12.5.
  divider = valueDivider;
  Rows all;
  for (const auto& entry : rows) all.push_back(std::make_shared<LeaderboardData>(entry));
  Start();
  SetItems(std::move(all));
}

std::unique_ptr<RankRow> RankList::CreateViewsHolder(int itemIndex) {
  auto views = List::CreateViewsHolder(itemIndex);
  views->button->clicked.Add(this, [this, shown = views.get()] { OnRowClick(shown->itemIndex); });
  return views;
}

void RankList::UpdateViewsHolder(RankRow& views) {
  const LeaderboardData& entry = *Data[views.itemIndex];
  bool own = IsOwnRow(entry);
  views.highlightBox->SetActive(own);
  // The same condition as in OnRowClick, so a row that opens nothing doesn't light up either.
  // Change both together.
  bool opensCard = !own && entry.type == LeaderboardData::TYPE_PLAYER;
  views.button->hoverTint = opensCard ? row->Get<Button>()->hoverTint : engine::Color{1, 1, 1, 1};
  views.position->color = views.points->color =
      own ? engine::Color{1, 0.92f, 0, 1} : engine::Color{1, 1, 1, 1};
  views.position->SetText(Util::NumberFormat(entry.rank, false));
  views.points->SetText(Util::NumberFormat(entry.value / double(divider), false));
  views.name->SetText(entry.parsedName());
  TrophyHandler::ReplaceTrophy(views.trophy.get(), entry.rank);
}

void RankList::OnRowClick(int index) {
  auto entry = Data[index];
  if (!entry || IsOwnRow(*entry)) return;
  if (entry->type == LeaderboardData::TYPE_PLAYER) Current::windows().ShowPlayer(entry->id);
}

}  // namespace stelmaran
