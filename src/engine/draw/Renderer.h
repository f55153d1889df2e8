#pragma once
#include <array>
#include <filesystem>
#include <memory>
#include <unordered_map>

#include "engine/draw/Camera.h"
#include "engine/draw/Changes.h"
#include "engine/draw/Window.h"

namespace engine {

// Draws what the cameras see with OpenGL ES 3, each frame. The only one who knows the graphics card.
class Renderer : public Mortal {
 public:
  explicit Renderer(const Window& window);
  ~Renderer() override;
  static Renderer* Current();

  void DrawFrame();
  void Draw(const Camera& camera);
  bool Screenshot(const std::filesystem::path& png);  // draws the last frame again
  void Forget();      // what was drawn, since some drivers lose it while the computer sleeps
  bool IsUpToDate();  // looks as if all of it had just been drawn, although most was kept

  bool everyFrame = true;  // else only the pictures that are asked for

 private:
  // What the card has of a texture, while somebody uses that.
  struct Uploaded {
    std::weak_ptr<Texture> owner;
    unsigned texture = 0, frameBuffer = 0, stencil = 0;
    uint64_t state = 0;  // another one for each texture, and after each change
    Changes drawn;       // by cameras
  };
  enum class Shading { Exact, Blended, Looks, Mask };
  struct Program {
    unsigned id = 0;
    int toClip = 0, texelSize = 0, look = 0;
  };
  using Batch = DrawList::Batch;

  void DrawInto(const std::shared_ptr<Texture>& target, std::span<const Camera* const> cameras);
  void ShowScreen();
  std::vector<uint8_t> ReadScreen();
  void Load(const DrawList& list, const std::array<float, 9>& worldToClip);
  void LookForChanges(const Camera& camera, Changes& changes);
  void DrawBox(const Camera& camera, const Rect& box);
  Uploaded& Upload(const std::shared_ptr<Texture>& texture);
  void AddFrameBuffer(Uploaded& entry, int width, int height);
  void Free(Uploaded& entry);
  const Program& Use(Shading shading);
  void DrawBatch(const DrawList& list, const Batch& batch, Shading shading);
  void DrawShape(const DrawList& list, const DrawList::Shape& shape, int bit);
  void TestMasks(const DrawList& list, const std::vector<DrawList::MaskTest>& masks);

  std::shared_ptr<Texture> screen;  // as it was shown last
  std::unordered_map<const Texture*, Uploaded> uploaded;
  uint64_t states = 0;
  std::array<Program, 4> programs;  // by shading
  unsigned corners = 0, indices = 0, arrays = 0;
  std::array<int, 8> shapes;  // by the stencil bit that holds each; -1: none
  int nextBit = 0;
  std::array<float, 9> toClip;
};

}  // namespace engine
