#include "engine/draw/Sprite.h"

#include <SDL_image.h>

#include "engine/system/Resources.h"

namespace engine {

namespace {

std::shared_ptr<Texture> LoadPicture(const std::string& path) {
  auto* file = Resources::Instance().Find(ResourceType::Picture, path);
  if (!file) return nullptr;
  auto free = [](SDL_Surface* s) { SDL_FreeSurface(s); };
  std::unique_ptr<SDL_Surface, decltype(free)> loaded(IMG_Load(file->c_str()));
  std::unique_ptr<SDL_Surface, decltype(free)> picture(
      loaded ? SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr);
  if (!picture) {
    Log::Error(fmt::format("{}: {}", file->string(), IMG_GetError()));
    return nullptr;
  }
  std::vector<uint8_t> pixels;
  for (int y = 0; y < picture->h; ++y) {
    auto* row = static_cast<uint8_t*>(picture->pixels) + y * picture->pitch;
    pixels.insert(pixels.end(), row, row + 4 * picture->w);
  }
  return std::make_shared<Texture>(picture->w, picture->h, std::move(pixels));
}

// Shared while somebody uses it.
std::shared_ptr<Texture> FindPicture(const std::string& path) {
  static std::unordered_map<std::string, std::weak_ptr<Texture>> known;
  auto& entry = known[path];
  auto texture = entry.lock();
  if (!texture) entry = texture = LoadPicture(path);
  return texture;
}

}  // namespace

SpriteRef FindSprite(std::string_view name) {
  auto sprite = std::make_shared<Sprite>();
  sprite->name = name;
  if (auto* packed = Resources::Instance().FindSprite(name)) {
    sprite->texture = FindPicture(fmt::format("sprites{}", packed->page));
    sprite->pixels = {float(packed->x), float(packed->y), float(packed->width), float(packed->height)};
    sprite->size = {float(packed->cellWidth), float(packed->cellHeight)};
    sprite->offset = {float(packed->left), float(packed->cellHeight - packed->top - packed->height)};
  } else if ((sprite->texture = FindPicture(sprite->name))) {
    sprite->size = {float(sprite->texture->width()), float(sprite->texture->height())};
    sprite->pixels = {0, 0, sprite->size.x, sprite->size.y};
  }
  return sprite->texture ? sprite : nullptr;
}

// "ui/art/panel:16" keeps borders of that width when a box stretches it.
bool ReadValue(std::string_view text, SpriteRef& sprite) {
  auto colon = text.rfind(':');
  sprite = FindSprite(text.substr(0, colon));
  float border = 0;
  if (!sprite || colon == text.npos) return sprite != nullptr;
  if (!ReadValue(text.substr(colon + 1), border)) return false;
  auto framed = std::make_shared<Sprite>(*sprite);
  framed->left = framed->bottom = framed->right = framed->top = border;
  sprite = framed;
  return true;
}

}  // namespace engine
