#pragma once
#include "data/BaseRef.h"
#include "data/records/DialogBookData.h"

namespace stelmaran {

class AssetDisplayRef;

// A page of text, in the language of the login.
struct DialogFrameContentRef {
  int index;
  std::string text;
};

// What one speaker says, page by page. The id is its place in the dialog.
class DialogFrameRef : public BaseRef {
 public:
  enum Position { POSITION_LEFT = 1, POSITION_RIGHT, POSITION_CENTER };

  DialogFrameRef(int id, const DialogBookData::Frame& raw);
  static int getPosition(std::string_view text);             // the centre for anything unknown
  const DialogFrameContentRef* getContent(int index) const;  // none past the last page
  void loadAssets() const;

  int position;
  bool portrait;                      // the player's own hero speaks
  bool textBG;                        // each page lies on a shade
  int textOffset;                     // how much room the text leaves to the speaker
  const AssetDisplayRef* displayRef;  // who speaks, else
  std::vector<DialogFrameContentRef> contents;
};

// A story dialog.
class DialogRef {
 public:
  explicit DialogRef(const DialogBookData::Dialog& raw);
  const DialogFrameRef* getFrame(int index) const;  // none past the last one
  bool seen() const;                                // by the hero who plays
  void See() const;
  bool operator==(const DialogRef& other) const { return link == other.link; }
  auto operator<=>(const DialogRef& other) const { return link <=> other.link; }

  std::string link;
  std::vector<DialogFrameRef> frames;

  // ---- The game's own interface names these too, but nobody in the game calls them.
  void loadAssets() const;
};

}  // namespace stelmaran
