/*
 * Rebuilds the list of NFT entries from the wallet records, each with its game items, and tells
 * whether an item is in one of them.
 */
#include "items/model/goods/WalletBook.h"

#include "data/records/BoosterBookData.h"
#include "items/model/ItemBook.h"
#include "items/model/ItemRef.h"

namespace stelmaran {

void WalletBook::Clear() { nftItems.clear(); }

engine::Routine WalletBook::Init(XMLBook::Progress onUpdatedProgress) {
  // The list is static, so without this a second Init would add the entries again.
  Clear();
  for (const auto& raw : XMLBook::instance().walletBookData->lstNFT) {
    auto& nft = nftItems.emplace_back(
        NFTItemRef{std::string(raw.identifier.value_or("")), std::string(raw.source.value_or("")), {}});
    for (const auto& item : raw.lstItem) nft.items.emplace_back(ItemBook::Lookup(item.id, item.type), 1);
  }
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

bool WalletBook::isNFT(const ItemRef& item) {
  return std::ranges::any_of(nftItems, [&](auto& nft) { return ItemData::listHasItem(nft.items, &item); });
}

std::string NFTItemRef::name() const {
  if (items.empty() || !items.front().itemRef()) return identifier;
  const std::string& first = items.front().itemRef()->name();
  // With three items, the first of them named Sword, this gives "Sword [+2]".
  return items.size() == 1 ? first : fmt::format("{} [+{}]", first, items.size() - 1);
}

}  // namespace stelmaran
