#include "engine/draw/Sprite.h"

#include <SDL_image.h>

#include <future>

#include "engine/draw/SpritePages.h"
#include "engine/system/Resources.h"

namespace engine {

namespace {

constexpr int pageSide = 1024, largest = 256;  // in pixels; larger pictures have a texture of their own

struct Picture {
  int width = 0, height = 0;
  std::vector<uint8_t> pixels;
};

Picture Load(const std::string& path) {
  auto bytes = Resources::Instance().Read(ResourceType::Picture, path);
  if (!bytes) return {};
  using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
  Surface rgba(IMG_Load_RW(SDL_RWFromConstMem(bytes->data(), int(bytes->size())), 1), SDL_FreeSurface);
  if (rgba && rgba->format->format != SDL_PIXELFORMAT_RGBA32)
    rgba.reset(SDL_ConvertSurfaceFormat(rgba.get(), SDL_PIXELFORMAT_RGBA32, 0));
  if (!rgba) {
    Log::Error(fmt::format("{}: {}", path, IMG_GetError()));
    return {};
  }
  Picture picture{rgba->w, rgba->h, {}};
  picture.pixels.reserve(size_t(4) * rgba->w * rgba->h);
  for (int y = 0; y < rgba->h; ++y) {
    auto* row = static_cast<uint8_t*>(rgba->pixels) + y * rgba->pitch;
    picture.pixels.insert(picture.pixels.end(), row, row + 4 * rgba->w);
  }
  return picture;
}

std::shared_ptr<Texture> MakeTexture(Picture picture) {
  return std::make_shared<Texture>(picture.width, picture.height, std::move(picture.pixels));
}

// Small pictures share textures, in rows from the top, so that a screen full of them is drawn at once. Their
// outermost pixels are doubled, so that no neighbour shines in.
class SharedTextures {
 public:
  Rect Add(const Picture& picture) {
    int width = picture.width + 2, height = picture.height + 2;
    if (x + width > pageSide) x = 0, y += row, row = 0;
    if (!page || y + height > pageSide) {
      page = MakeTexture({pageSide, pageSide, std::vector<uint8_t>(4 * pageSide * pageSide)});
      x = y = row = 0;
    }
    std::vector<uint8_t> framed;
    for (int v = 0; v < height; ++v)
      for (int u = 0; u < width; ++u) {
        int from = std::clamp(v - 1, 0, picture.height - 1) * picture.width +
                   std::clamp(u - 1, 0, picture.width - 1);
        framed.insert(framed.end(), &picture.pixels[4 * from], &picture.pixels[4 * from] + 4);
      }
    page->Update({x, y, width, height}, framed.data());
    Rect place{float(x + 1), float(y + 1), float(picture.width), float(picture.height)};
    x += width;
    row = std::max(row, height);
    return place;
  }
  std::shared_ptr<Texture> page;  // the one that got the last

 private:
  int x = 0, y = 0, row = 0;
};

struct Page {
  std::future<Picture> picture;
  std::shared_ptr<Texture> texture;
};

std::vector<Page>& Pages() {
  static auto pages = [] {
    // SDL looks at the processor when first asked. Two threads at once may leave it believing in none of its
    // abilities, and then no sound can be converted.
    SDL_HasSSE2();
    std::vector<Page> all;
    auto next = [&] { return fmt::format("sprites{}", all.size()); };
    while (Resources::Instance().Find(ResourceType::Picture, next()))
      all.push_back({std::async(std::launch::async, Load, next()), nullptr});
    return all;
  }();
  return pages;
}

const std::shared_ptr<Texture>& PackedPage(int number) {
  auto& [picture, texture] = Pages().at(size_t(number));
  if (!texture) texture = MakeTexture(picture.get());
  return texture;
}

std::shared_ptr<Sprite> Make(const std::string& name) {
  auto sprite = std::make_shared<Sprite>();
  sprite->name = name;
  if (auto* packed = Resources::Instance().FindSprite(name)) {
    sprite->texture = PackedPage(packed->page);
    sprite->pixels = {float(packed->x), float(packed->y), float(packed->width), float(packed->height)};
    sprite->size = {float(packed->cellWidth), float(packed->cellHeight)};
    sprite->offset = {float(packed->left), float(packed->cellHeight - packed->top - packed->height)};
    return sprite;
  }
  Picture picture = Load(name);
  if (picture.pixels.empty()) return nullptr;
  sprite->size = {float(picture.width), float(picture.height)};
  sprite->pixels = {0, 0, sprite->size.x, sprite->size.y};
  if (std::max(picture.width, picture.height) > largest) {
    sprite->texture = MakeTexture(std::move(picture));
  } else {
    static SharedTextures shared;
    sprite->pixels = shared.Add(picture);
    sprite->texture = shared.page;
  }
  return sprite;
}

std::unordered_map<std::string, std::weak_ptr<const Sprite>> knownSprites;
std::vector<SpriteRef> keptSprites;  // a large picture goes with its last user

}  // namespace

void ReadSpritePages() { Pages(); }

void ForgetSprites() {
  knownSprites.clear();
  keptSprites.clear();
}

SpriteRef FindSprite(std::string_view name) {
  auto& entry = knownSprites[std::string(name)];
  if (auto sprite = entry.lock()) return sprite;

  auto colon = name.find(':');
  std::shared_ptr<Sprite> made;
  if (colon == name.npos) {
    made = Make(std::string(name));
  } else if (SpriteRef plain = FindSprite(name.substr(0, colon))) {
    made = std::make_shared<Sprite>(*plain);
    Rect sides;
    float side = 0;
    std::string_view border = name.substr(colon + 1);
    if (ReadValue(border, side)) {
      sides = {side, side, side, side};
    } else if (!ReadValue(border, sides)) {
      Log::Warning(fmt::format("{}: not a border", name));
    }
    made->left = sides.x, made->bottom = sides.y, made->right = sides.width, made->top = sides.height;
  }
  entry = made;
  if (made && made->pixels.Size() != Vector2(float(made->texture->width()), float(made->texture->height())))
    keptSprites.push_back(made);
  return made;
}

bool ReadValue(std::string_view text, SpriteRef& sprite) {
  sprite = FindSprite(text);
  return sprite != nullptr;
}

}  // namespace engine
