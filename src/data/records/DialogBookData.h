#pragma once
#include "data/records/AssetDisplayData.h"

namespace stelmaran {

// "DialogBook.xml": the story's dialogs, frame by frame, and who speaks in them.
struct DialogBookData : BaseBook {
  struct Frame : BaseBookItem {
    int textOffset = 0;
    RawText position, asset, portrait, textBG;
    RawList<RawLink> lstContent;  // links of its texts
    MEMBERS_OF(Frame, BaseBookItem, textOffset, position, asset, portrait, textBG, lstContent)
  };

  struct Dialog {
    RawText link;
    RawList<Frame> lstFrame;
    MEMBERS(Dialog, link, lstFrame)
  };

  RawList<AssetDisplayData> lstAsset;
  RawList<Dialog> lstDialog;
  MEMBERS(DialogBookData, lstAsset, lstDialog)
};

}  // namespace stelmaran
