/*
 * Copies the raw texts of a record into a BaseRef and turns them into shown texts on demand. The
 * getters read the raw keys that LoadDetails stores, so it has to come first.
 */
#include "data/BaseRef.h"

#include "core/Util.h"
#include "data/language/Language.h"
#include "data/records/BaseBookItem.h"

namespace stelmaran {

void BaseRef::LoadDetails(const BaseBookItem& raw) {
  createStatNameFromXml(raw);
  link = raw.link ? Util::ToLower(*raw.link) : std::string();
  rawName = raw.name;
  rawDesc = raw.desc;
  rawBox = raw.box;
  rawIcon = raw.icon;
  thumbnail = raw.thumbnail;
  loadLocal = raw.loadLocal();
}

void BaseRef::createStatNameFromXml(const BaseBookItem& raw) { statLabel = raw.statname; }

const std::string& BaseRef::name() const {
  // Looked up once and kept; an empty result falls back to the key and is looked up again at the
  // next call.
  if (rawName && nameText.empty()) nameText = Language::GetString(*rawName);
  return nameText.empty() ? *rawName : *nameText;
}

const std::string& BaseRef::desc() const {
  if (rawDesc && descText.empty()) descText = Language::GetString(*rawDesc);
  return *descText;
}

// Looked up anew at each call, unlike name and desc.
std::string BaseRef::box() const { return Language::GetString(*rawBox); }

bool BaseRef::Equals(const BaseRef* other) const { return other && other->id == id && other->link == link; }

int BaseRef::CompareTo(const BaseRef* other) const {
  if (!other) return -1;
  // Id 3 sorts before id 5 whatever the links are; the links decide only between equal ids.
  return id != other->id ? (id < other->id ? -1 : 1) : Util::CompareTexts(link, other->link);
}

}  // namespace stelmaran
