#include "engine/draw/Renderer.h"

#include <GLES3/gl3.h>
// and what extends it:
#include <GLES2/gl2ext.h>
#include <SDL_image.h>

#include "engine/scene/Loop.h"
#include "engine/system/Screen.h"

namespace engine {

namespace {

Renderer* current = nullptr;

constexpr const char* vertexShader = R"(
uniform mat3 toClip;
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 texel;
layout(location = 2) in vec4 color;
layout(location = 3) in vec2 sharpness;
out vec2 at;
out vec4 tint;
flat out vec2 sharp;
void main() {
  gl_Position = vec4((toClip * vec3(position, 1)).xy, 0, 1);
  at = texel;
  tint = vec4(color.rgb * color.a, color.a);
  sharp = sharpness;
}
)";

constexpr const char* fragmentShader = R"(
uniform sampler2D picture;
uniform vec2 texelSize;
in vec2 at;
in vec4 tint;
flat in vec2 sharp;
out vec4 result;

// Pixel art stays sharp: a pixel of the screen blends two texels only where it covers the edge between them.
vec4 Sample() {
#ifdef EXACT
  return texelFetch(picture, ivec2(at), 0);
#else
  vec2 edge = floor(at + 0.5);
  return textureLod(picture, (edge + clamp((at - edge) * sharp, -0.5, 0.5)) * texelSize, 0.0);
#endif
}

#ifdef LOOKS
uniform vec4 look[3];  // hue, saturation, lightness, alpha; added colour; grey, white

vec3 ToHsl(vec3 c) {
  float high = max(c.r, max(c.g, c.b)), low = min(c.r, min(c.g, c.b)), span = high - low, sum = high + low;
  if (span < 0.0001) return vec3(0, 0, sum / 2.0);
  float hue = high == c.r ? (c.g - c.b) / span : high == c.g ? (c.b - c.r) / span + 2.0 : (c.r - c.g) / span + 4.0;
  return vec3(hue / 6.0, span / (sum > 1.0 ? 2.0 - sum : sum), sum / 2.0);
}
vec3 FromHsl(vec3 c) {
  vec3 rgb = clamp(abs(mod(c.x * 6.0 + vec3(0, 4, 2), 6.0) - 3.0) - 1.0, 0.0, 1.0);
  return c.z + c.y * (rgb - 0.5) * (1.0 - abs(2.0 * c.z - 1.0));
}

vec4 Apply(vec4 color) {
  vec4 shift = look[0], added = look[1], rest = look[2];
  vec3 rgb = color.rgb / max(color.a, 0.0001);
  if (shift != vec4(0)) {
    vec3 hsl = ToHsl(rgb) + shift.xyz;
    rgb = FromHsl(vec3(hsl.x, clamp(hsl.yz, 0.0, 1.0)));
  }
  rgb = mix(rgb, vec3(dot(rgb, vec3(0.3, 0.59, 0.11))), rest.x);
  rgb = mix(rgb, vec3(1), rest.y) + added.rgb;
  float alpha = clamp(color.a * (1.0 + shift.a), 0.0, 1.0);
  return vec4(rgb * alpha, alpha);
}
#endif

void main() {
  vec4 color = Sample();
#ifdef MASK
  if (color.a < 0.5) discard;
#endif
#ifdef LOOKS
  color = Apply(color);
#endif
  color *= tint;
  result = vec4(min(color.rgb, color.a), color.a);
}
)";

unsigned Compile(unsigned type, const std::string& source) {
  unsigned shader = glCreateShader(type);
  const char* text = source.c_str();
  glShaderSource(shader, 1, &text, nullptr);
  glCompileShader(shader);
  int good = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
  if (good) return shader;
  char log[2000] = "";
  glGetShaderInfoLog(shader, sizeof log, nullptr, log);
  throw std::runtime_error(fmt::format("shader: {}", log));
}

}  // namespace

Renderer* Renderer::Current() { return current; }

Renderer::Renderer(const Window& window) {
  current = this;
  glGenVertexArrays(1, &arrays);
  glGenBuffers(1, &corners);
  glGenBuffers(1, &indices);
  glBindVertexArray(arrays);
  glBindBuffer(GL_ARRAY_BUFFER, corners);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
  using Corner = DrawList::Corner;
  auto at = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
  glVertexAttribPointer(0, 2, GL_FLOAT, false, sizeof(Corner), at(offsetof(Corner, position)));
  glVertexAttribPointer(1, 2, GL_FLOAT, false, sizeof(Corner), at(offsetof(Corner, texel)));
  glVertexAttribPointer(2, 4, GL_FLOAT, false, sizeof(Corner), at(offsetof(Corner, color)));
  glVertexAttribPointer(3, 2, GL_FLOAT, false, sizeof(Corner), at(offsetof(Corner, sharpness)));
  for (unsigned attribute : {0, 1, 2, 3}) glEnableVertexAttribArray(attribute);
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  Loop::Draw().Add(this, [this, &window] {
    if (everyFrame && !window.isMinimised()) DrawFrame();
  });
}

Renderer::~Renderer() {
  for (auto& [texture, entry] : uploaded) Free(entry);
  for (auto& program : programs) glDeleteProgram(program.id);
  glDeleteBuffers(1, &corners);
  glDeleteBuffers(1, &indices);
  glDeleteVertexArrays(1, &arrays);
  if (current == this) current = nullptr;
}

void Renderer::DrawFrame() {
  for (auto entry = uploaded.begin(); entry != uploaded.end();)
    if (entry->second.owner.expired()) {
      Free(entry->second);
      entry = uploaded.erase(entry);
    } else {
      ++entry;
    }
  int width = int(Screen::Size().x), height = int(Screen::Size().y);
  if (!screen || screen->width() != width || screen->height() != height)
    screen = std::make_shared<Texture>(width, height);
  std::vector<const Camera*> onScreen;
  for (const Camera* camera : Camera::All()) camera->target ? Draw(*camera) : onScreen.push_back(camera);
  DrawInto(screen, onScreen);
  ShowScreen();
}

void Renderer::ShowScreen() {
  int width = screen->width(), height = screen->height(), samples = 0;
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
  glGetIntegerv(GL_SAMPLES, &samples);
  if (samples == 0) {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, Upload(screen).frameBuffer);
    glBlitFramebuffer(0, height, width, 0, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    return glBindFramebuffer(GL_FRAMEBUFFER, 0);
  }
  // The driver smooths the window's edges unasked, and copies nothing to such a one.
  DrawList list;
  list.toPixels = {};
  Rect whole{0, 0, float(width), float(height)};
  list.Begin(whole);
  list.AddQuad({}, whole, {screen, whole});
  list.Finish();
  glViewport(0, 0, width, height);
  Load(list, {2 / whole.width, 0, 0, 0, 2 / whole.height, 0, -1, -1, 1});
  for (const Batch& batch : list.batches) DrawBatch(list, batch, Shading::Exact);
}

void Renderer::Forget() {
  for (auto& [texture, entry] : uploaded) entry.drawn = {};
}

void Renderer::Draw(const Camera& camera) {
  const Camera* alone = &camera;
  if (camera.target) DrawInto(camera.target, {&alone, 1});
}

void Renderer::DrawInto(const std::shared_ptr<Texture>& target, std::span<const Camera* const> cameras) {
  if (target->width() == 0 || target->height() == 0) return;  // of a layout or window without a size
  Uploaded& picture = Upload(target);
  Vector2 size{float(target->width()), float(target->height())};
  picture.drawn.Begin(size);
  for (const Camera* camera : cameras) LookForChanges(*camera, picture.drawn);
  auto boxes = picture.drawn.Find();
  if (boxes.empty()) return;

  picture.state = ++states;
  glBindFramebuffer(GL_FRAMEBUFFER, picture.frameBuffer);
  glViewport(0, 0, target->width(), target->height());
  glEnable(GL_SCISSOR_TEST);
  // Textures of the world have their first row on top; so has a target, which is therefore drawn upside down.
  auto begin = [&](const Rect& box) {
    glScissor(int(box.x), int(size.y - box.Top()), int(box.width), int(box.height));
  };
  if (cameras.empty() || cameras[0]->background.a < 1)
    for (const Rect& box : boxes) {
      begin(box);
      glClearColor(0, 0, 0, target == screen ? 1 : 0);
      glClear(GL_COLOR_BUFFER_BIT);
    }
  for (const Camera* camera : cameras) {
    const DrawList& list = camera->seen();
    // What lies exactly between two pixels belongs to the right and upper one, always.
    Affine to = list.toPixels;
    to.tx += 1 / 256.f;
    to.ty += 1 / 256.f;
    Load(list, {2 * to.a / size.x, -2 * to.b / size.y, 0, 2 * to.c / size.x, -2 * to.d / size.y, 0,
                2 * to.tx / size.x - 1, 1 - 2 * to.ty / size.y, 1});
    for (const Rect& box : boxes) {
      begin(box);
      DrawBox(*camera, box);
    }
  }
  glDisable(GL_SCISSOR_TEST);
}

void Renderer::Load(const DrawList& list, const std::array<float, 9>& worldToClip) {
  toClip = worldToClip;
  glBindVertexArray(arrays);
  glBindBuffer(GL_ARRAY_BUFFER, corners);
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(list.corners.size() * sizeof list.corners[0]), list.corners.data(),
               GL_STREAM_DRAW);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(list.indices.size() * sizeof list.indices[0]),
               list.indices.data(), GL_STREAM_DRAW);
}

void Renderer::LookForChanges(const Camera& camera, Changes& changes) {
  const DrawList& list = camera.seen();
  uint64_t view = Fingerprint(&list.toPixels, 1);
  std::vector<uint64_t> paints;
  auto printOf = [&](const DrawList::Patch& patch) {
    return Fingerprint(&list.corners[patch.firstCorner], patch.corners, paints[patch.paint]);
  };
  for (auto& [texture, look, masks] : list.paints) {
    uint64_t print = Fingerprint(&Upload(texture).state, 1, view);
    if (look) print = Fingerprint(&*look, 1, print);
    for (auto& [shape, inside] : masks) {
      print = Fingerprint(&inside, 1, print);
      for (auto& patch : list.shapes[shape].patches) print = print * 31 + printOf(patch);
    }
    paints.push_back(print);
  }
  for (auto& patch : list.patches) changes.Add(list.toPixels.Bounds(patch.place), printOf(patch));
}

// What the camera sees within that part of the picture.
void Renderer::DrawBox(const Camera& camera, const Rect& box) {
  const DrawList& list = camera.seen();
  shapes.fill(-1);
  nextBit = 0;
  Rect place = list.toPixels.Inverse().Bounds(box);
  for (const Batch& batch : list.batches) {
    if (!batch.place.Overlaps(place)) continue;
    const DrawList::Paint& paint = list.paints[batch.paint];
    TestMasks(list, paint.masks);
    DrawBatch(list, batch, paint.look ? Shading::Looks : batch.exact ? Shading::Exact : Shading::Blended);
  }
  glDisable(GL_STENCIL_TEST);
}

// Each shape has a bit of the stencil; when they run out, the oldest gives way.
void Renderer::TestMasks(const DrawList& list, const std::vector<DrawList::MaskTest>& masks) {
  if (masks.empty()) return glDisable(GL_STENCIL_TEST);
  glEnable(GL_STENCIL_TEST);
  auto bitOf = [&](int shape) {
    return int(std::find(shapes.begin(), shapes.end(), shape) - shapes.begin());
  };
  auto tests = std::span(masks).first(std::min(masks.size(), shapes.size()));
  auto needed = [&](int bit) {
    return std::any_of(tests.begin(), tests.end(), [&](auto& test) { return test.shape == shapes[bit]; });
  };
  int tested = 0, wanted = 0;
  for (auto& test : tests) {
    if (bitOf(test.shape) == int(shapes.size())) {
      while (needed(nextBit)) nextBit = (nextBit + 1) % int(shapes.size());
      DrawShape(list, list.shapes[test.shape], 1 << nextBit);
      shapes[nextBit] = test.shape;
    }
    int bit = 1 << bitOf(test.shape);
    tested |= bit;
    if (test.inside) wanted |= bit;
  }
  glStencilFunc(GL_EQUAL, wanted, unsigned(tested));
  glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
}

void Renderer::DrawShape(const DrawList& list, const DrawList::Shape& shape, int bit) {
  glStencilMask(unsigned(bit));
  glClear(GL_STENCIL_BUFFER_BIT);
  glStencilFunc(GL_ALWAYS, bit, unsigned(bit));
  glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
  glColorMask(false, false, false, false);
  for (const Batch& batch : shape.batches) DrawBatch(list, batch, Shading::Mask);
  glColorMask(true, true, true, true);
}

void Renderer::DrawBatch(const DrawList& list, const Batch& batch, Shading shading) {
  const auto& [texture, look, masks] = list.paints[batch.paint];
  const Program& program = Use(shading);
  glBindTexture(GL_TEXTURE_2D, Upload(texture).texture);
  glUniform2f(program.texelSize, 1 / float(texture->width()), 1 / float(texture->height()));
  if (shading == Shading::Looks) {
    const Color values[] = {look->hueSaturationLightness, look->added, {look->grey, look->white, 0, 0}};
    glUniform4fv(program.look, int(std::size(values)), &values[0].r);
  }
  batch.opaque ? glDisable(GL_BLEND) : glEnable(GL_BLEND);
  glDrawElements(GL_TRIANGLES, int(batch.count), GL_UNSIGNED_INT,
                 reinterpret_cast<const void*>(batch.first * sizeof(uint32_t)));
}

const Renderer::Program& Renderer::Use(Shading shading) {
  Program& program = programs[size_t(shading)];
  if (!program.id) {
    constexpr std::string_view names[] = {"EXACT", "BLENDED", "LOOKS", "MASK"};
    std::string start =
        fmt::format("#version 300 es\nprecision highp float;\n#define {}\n", names[size_t(shading)]);
    program.id = glCreateProgram();
    for (auto [type, text] :
         {std::pair{GL_VERTEX_SHADER, vertexShader}, {GL_FRAGMENT_SHADER, fragmentShader}}) {
      unsigned shader = Compile(unsigned(type), start + text);
      glAttachShader(program.id, shader);
      glDeleteShader(shader);
    }
    glLinkProgram(program.id);
    program.toClip = glGetUniformLocation(program.id, "toClip");
    program.texelSize = glGetUniformLocation(program.id, "texelSize");
    program.look = glGetUniformLocation(program.id, "look");
  }
  glUseProgram(program.id);
  glUniformMatrix3fv(program.toClip, 1, false, toClip.data());
  return program;
}

Renderer::Uploaded& Renderer::Upload(const std::shared_ptr<Texture>& texture) {
  Uploaded& entry = uploaded[texture.get()];
  int from = texture->changedFrom, to = texture->changedTo;
  bool fresh = entry.owner.lock() != texture;
  if (fresh) {
    Free(entry);
    entry.owner = texture;
    glGenTextures(1, &entry.texture);
    glBindTexture(GL_TEXTURE_2D, entry.texture);
    if (texture->target) {
      auto format = SDL_GL_ExtensionSupported("GL_EXT_texture_format_BGRA8888") ? GL_BGRA_EXT : GL_RGBA;
      glTexImage2D(GL_TEXTURE_2D, 0, format, texture->wide, texture->high, 0, unsigned(format),
                   GL_UNSIGNED_BYTE, nullptr);  // like the window's, to which it is then simply copied
    } else {
      glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, texture->wide, texture->high);
    }
    for (auto side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
      glTexParameteri(GL_TEXTURE_2D, side, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    if (texture->target) AddFrameBuffer(entry, texture->wide, texture->high);
    entry.state = ++states;
    from = 0;
    to = texture->target ? 0 : texture->high;
  }
  if (from >= to) return entry;

  // Colours go to the card multiplied by their alpha, so that clear pixels don't shine in at the edges.
  size_t row = size_t(4) * texture->wide;
  std::vector<uint8_t> rgba(texture->pixels.begin() + from * row, texture->pixels.begin() + to * row);
  for (size_t i = 0; i < rgba.size(); i += 4)
    for (size_t c = i; c < i + 3; ++c) rgba[c] = uint8_t((rgba[c] * rgba[i + 3] + 127) / 255);
  glBindTexture(GL_TEXTURE_2D, entry.texture);
  glTexSubImage2D(GL_TEXTURE_2D, 0, 0, from, texture->wide, to - from, GL_RGBA, GL_UNSIGNED_BYTE,
                  rgba.data());
  texture->changedFrom = texture->changedTo = 0;
  entry.state = ++states;
  return entry;
}

void Renderer::AddFrameBuffer(Uploaded& entry, int width, int height) {
  int before = 0;
  glGetIntegerv(GL_FRAMEBUFFER_BINDING, &before);
  glGenRenderbuffers(1, &entry.stencil);
  glBindRenderbuffer(GL_RENDERBUFFER, entry.stencil);
  glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, width, height);
  glGenFramebuffers(1, &entry.frameBuffer);
  glBindFramebuffer(GL_FRAMEBUFFER, entry.frameBuffer);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, entry.texture, 0);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, entry.stencil);
  glClearColor(0, 0, 0, 0);
  glClear(GL_COLOR_BUFFER_BIT);
  glBindFramebuffer(GL_FRAMEBUFFER, unsigned(before));
}

void Renderer::Free(Uploaded& entry) {
  glDeleteTextures(1, &entry.texture);
  glDeleteFramebuffers(1, &entry.frameBuffer);
  glDeleteRenderbuffers(1, &entry.stencil);
  entry = {};
}

std::vector<uint8_t> Renderer::ReadScreen() {
  DrawFrame();
  std::vector<uint8_t> rgba(size_t(4) * screen->width() * screen->height());
  glReadPixels(0, 0, screen->width(), screen->height(), GL_RGBA, GL_UNSIGNED_BYTE, rgba.data());
  return rgba;
}

bool Renderer::IsUpToDate() {
  auto shown = ReadScreen();
  screen = nullptr;  // with what is known of it
  return ReadScreen() == shown;
}

bool Renderer::Screenshot(const std::filesystem::path& png) {
  std::vector<uint8_t> rgba = ReadScreen();
  int width = screen->width(), height = screen->height();
  std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> picture(
      SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32), SDL_FreeSurface);
  for (size_t i = 3; i < rgba.size(); i += 4) rgba[i] = 255;
  for (int y = 0; y < height; ++y)  // the card's rows begin at the bottom
    std::copy_n(rgba.data() + size_t(4) * width * (height - 1 - y), size_t(4) * width,
                static_cast<uint8_t*>(picture->pixels) + y * picture->pitch);
  return IMG_SavePNG(picture.get(), png.c_str()) == 0;
}

}  // namespace engine
