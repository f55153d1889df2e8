#include "engine/draw/DrawList.h"

namespace engine {

void DrawList::AddQuad(const Affine& toWorld, Rect box, const std::shared_ptr<Texture>& texture, Rect texels,
                       Color color, const Material* material) {
  // The texture's rows go down, the world's y goes up.
  const Vertex corners[] = {{toWorld({box.x, box.y}), {texels.x, texels.Top()}, color},
                            {toWorld({box.Right(), box.y}), {texels.Right(), texels.Top()}, color},
                            {toWorld({box.Right(), box.Top()}), {texels.Right(), texels.y}, color},
                            {toWorld({box.x, box.Top()}), {texels.x, texels.y}, color}};
  static constexpr uint16_t order[] = {0, 1, 2, 0, 2, 3};
  AddTriangles(texture, corners, order, material);
}

void DrawList::AddTriangles(const std::shared_ptr<Texture>& texture, std::span<const Vertex> added,
                            std::span<const uint16_t> order, const Material* material) {
  shapes.push_back({texture, material, indices.size(), order.size()});
  for (uint16_t index : order) indices.push_back(uint32_t(vertices.size() + index));
  vertices.insert(vertices.end(), added.begin(), added.end());
}

void DrawList::AddHitBox(Object* object, Rect localBox) { hitBoxes.push_back({object, localBox}); }

}  // namespace engine
