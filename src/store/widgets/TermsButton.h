#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

// Opens the terms above its window ("ui/eula/TermsButton"). Only NFT heroes see it, unless it is there
// `always`.
class TermsButton : public engine::Component {
 protected:
  void OnCreated() override;

 private:
  void OnEulaBtn();

  bool always = false;

  COMPONENT(TermsButton, Component, always, OnEulaBtn)
};

}  // namespace stelmaran
