/*
 * Turns the raw records of a dialog into frames and pages, and remembers which dialogs were seen.
 * Texts and speakers are resolved during construction, so the language and the speakers of
 * DialogBook must be loaded before. Frames and pages are numbered by their place, which getFrame
 * and getContent take as index.
 */
#include "ui/model/DialogRef.h"

#include "core/Util.h"
#include "data/language/Language.h"
#include "device/PersistentPlayerData.h"
#include "ui/model/DialogBook.h"

namespace stelmaran {

namespace {

// Gives null for an index that is negative or past the end, so callers can step forward until
// nothing comes back.
template <class T>
const T* Find(const std::vector<T>& list, int index) {
  return index >= 0 && index < std::ssize(list) ? &list[index] : nullptr;
}

}  // namespace

DialogFrameRef::DialogFrameRef(int id, const DialogBookData::Frame& raw)
    : BaseRef(id),
      position(getPosition(raw.position.value_or(""))),
      portrait(Util::GetBoolFromStringProperty(raw.portrait)),
      textBG(Util::GetBoolFromStringProperty(raw.textBG)),
      textOffset(raw.textOffset),
      displayRef(DialogBook::GetAssetDisplayRefFromLink(raw.asset.value_or(""))) {
  LoadDetails(raw);
  for (const auto& content : raw.lstContent)
    contents.push_back(
        {int(contents.size()), Util::parseMultiLine(Language::GetString(content.link.value_or("")))});
}

int DialogFrameRef::getPosition(std::string_view text) {
  // The list has to keep the order of the Position enum: "Right" is found at 1, and POSITION_LEFT
  // + 1 is POSITION_RIGHT.
  int place = engine::FindInList("left right center", Util::ToLower(text));
  return place < 0 ? POSITION_CENTER : POSITION_LEFT + place;
}

const DialogFrameContentRef* DialogFrameRef::getContent(int index) const { return Find(contents, index); }
void DialogFrameRef::loadAssets() const {
  if (displayRef) displayRef->loadAssets();
}

DialogRef::DialogRef(const DialogBookData::Dialog& raw) : link(raw.link.value_or("")) {
  frames.reserve(raw.lstFrame.size());
  for (const auto& frame : raw.lstFrame) frames.emplace_back(int(frames.size()), frame);
}

const DialogFrameRef* DialogRef::getFrame(int index) const { return Find(frames, index); }
// Kept per hero and link, so a changed link makes a dialog count as not seen.
bool DialogRef::seen() const { return PersistentPlayerData::instance().GetDialogSeen(heroID(), link); }
void DialogRef::See() const { PersistentPlayerData::instance().SetDialogSeen(heroID(), link); }
void DialogRef::loadAssets() const {
  for (const auto& frame : frames) frame.loadAssets();
}

}  // namespace stelmaran
