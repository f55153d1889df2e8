#pragma once
#include "ui/framework/WindowsMain.h"

namespace stelmaran {

class MountRef;

// A mount that idles on its pedestal, in the light of its rarity.
class MountDataTile : public engine::Component {
 public:
  void SetMount(const MountRef& mount);
  void Celebrate();  // it has changed

 private:
  Ref<Object> placeholderAsset;
  Ref<Image> rays, flash;
  COMPONENT(MountDataTile, Component, placeholderAsset, rays, flash)
};

}  // namespace stelmaran
