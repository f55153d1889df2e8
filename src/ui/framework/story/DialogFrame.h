#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class DialogFrameRef;
struct DialogFrameContentRef;

// A speaker of a story dialog, and one page of what it says. It stands on the left, or as in a mirror.
class DialogFrame : public engine::Component {
 public:
  void LoadDetails(const DialogFrameRef& frame);
  void ShowContent(const DialogFrameContentRef* content);
  const DialogFrameContentRef* GetNextContent() const;  // none after the last page
  void UpdateLayers(int order);  // the figure lies between the popup's canvas and the words
  const DialogFrameRef& frameRef() const { return *frame; }

  Ref<Button> arrow;

 private:
  void PlaceWords();
  void PlaceFigure(Object* figure);

  const DialogFrameRef* frame = nullptr;
  const DialogFrameContentRef* contentRef = nullptr;
  Ref<Text> nameTxt, contentTxt;
  Ref<Image> nameBg, contentBG;
  Ref<Object> placeholderAsset;  // with the mask that cuts the figure off

  COMPONENT(DialogFrame, Component, arrow, nameTxt, contentTxt, nameBg, contentBG, placeholderAsset)
};

}  // namespace stelmaran
