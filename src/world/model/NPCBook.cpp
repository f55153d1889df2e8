/*
 * Fills a catalogue of NPCs by link and beside it an index by document position, then serves
 * lookups from both. The index holds pointers into the catalogue, so the two are filled and
 * cleared together, and NPCs must stay in place as more are added.
 */
#include "world/model/NPCBook.h"

#include "assets/AssetLoader.h"
#include "core/D.h"
#include "core/util/Parse.h"
#include "data/Catalogue.h"

namespace stelmaran {

namespace {

Catalogue<NPCRef, std::string> npcsByLink;
std::vector<const NPCRef*> npcIndex;  // a link that comes again has an id, but is its first NPC

}  // namespace

void NPCBook::Clear() {
  npcIndex.clear();
  npcsByLink.clear();
}

engine::Routine NPCBook::Init(XMLBook::Progress onUpdatedProgress) {
  Clear();
  auto book = XMLBook::instance().NPCBook;
  for (const auto& raw : book->lstNPC) {
    std::string link(raw.link.value_or(""));
    if (!npcsByLink.Add(link, int(npcIndex.size()), raw))
      D::LogError(D::DATA, fmt::format("NPCBook.xml: the link {} comes twice, using the first", link));
    // Find returns the first NPC of a repeated link, so each position still gets an entry: if the
    // third record repeats the first, Lookup(2) gives the first NPC.
    npcIndex.push_back(npcsByLink.Find(link));
    if (XMLBook::instance().UpdateProcessingCount()) co_await engine::NextFrame();
  }
  co_await XMLBook::Converted(std::move(onUpdatedProgress));
}

const NPCRef* NPCBook::Lookup(int id) {
  return id >= 0 && id < std::ssize(npcIndex) ? npcIndex[id] : nullptr;
}

const NPCRef* NPCBook::LookupLink(std::string_view link) { return npcsByLink.Find(link); }

std::vector<std::string> NPCBook::CheckAsset() {
  std::vector<std::string> missing;
  for (const auto& npc : npcsByLink) {
    if (Util::IsEmptyString(npc.asset) || AssetLoader::HasAsset(AssetURL::NPC, npc.asset)) continue;
    auto line = fmt::format("Missing NPC {} ({})", npc.asset, npc.name());
    // NPCs that share a name and a figure give the same line, which is listed once.
    if (std::ranges::find(missing, line) == missing.end()) missing.push_back(line);
  }
  return missing;
}

}  // namespace stelmaran
