#include "engine/draw/ParticleSystem.h"

#include <numbers>
#include <random>

#include "engine/motion/Clock.h"

namespace engine {

namespace {

constexpr float fall = 9.81f;  // what a gravity of 1 adds to the speed each second

float Between(float from, float to) {
  static std::minstd_rand random;
  return Lerp(from, to, std::uniform_real_distribution<float>()(random));
}
float Between(Vector2 range) { return Between(range.x, range.y); }

const std::shared_ptr<Texture>& Dot() {
  static const auto texture = [] {
    constexpr int side = 16;
    std::vector<uint8_t> pixels;
    for (int y = 0; y < side; ++y)
      for (int x = 0; x < side; ++x) {
        float distance = std::hypot(x + 0.5f - side / 2, y + 0.5f - side / 2) / (side / 2);
        pixels.insert(pixels.end(),
                      {255, 255, 255, uint8_t(255 * std::clamp(1.2f - 1.2f * distance, 0.f, 1.f))});
      }
    return std::make_shared<Texture>(side, side, std::move(pixels), Texture::Filter::Smooth);
  }();
  return texture;
}

}  // namespace

void ParticleSystem::OnEnabled() {
  if (playsAtOnce) Play();
}

void ParticleSystem::Play() {
  if (playing) return;
  playing = true;
  time = 0;
  due = float(burst);
}

void ParticleSystem::OnFrame() {
  float step = Clock::Delta() * simulationSpeed;
  for (Particle& p : particles) {
    p.age += step;
    p.velocity.y -= p.gravity * fall * step;
    p.place += p.velocity * step;
  }
  std::erase_if(particles, [](const Particle& p) { return p.age >= p.lifetime; });
  if (!playing) return;
  time += step;
  due += perSecond * step;
  if (!emission) due = 0;
  for (; due >= 1; --due) Emit();
  if (time < duration) return;
  playing = false;
  if (loops) Play();
}

void ParticleSystem::Emit() {
  float angle = Between(0, 2 * std::numbers::pi_v<float>);
  Vector2 direction{std::cos(angle), std::sin(angle)};
  particles.push_back({.place = shapePosition + direction * shapeScale * Between(0, shapeRadius),
                       .velocity = direction * Between(startSpeed),
                       .size = Between(startSize),
                       .gravity = Between(gravity),
                       .age = 0,
                       .lifetime = Between(lifetime),
                       .color = Lerp(startColor, startColorTo, Between(0, 1))});
}

void ParticleSystem::Draw(DrawList& list) {
  const std::shared_ptr<Texture>& texture = sprite ? sprite->texture : Dot();
  Rect texels = sprite ? sprite->pixels : Rect{0, 0, float(texture->width()), float(texture->height())};
  float shape = texels.height / texels.width;
  for (const Particle& p : particles) {
    Vector2 size{p.size, p.size * shape};
    Color color = p.color;
    color.a *= std::min(1.f, 2 - 2 * p.age / p.lifetime);
    list.AddQuad(object()->toWorld(), {p.place.x - size.x / 2, p.place.y - size.y / 2, size.x, size.y},
                 {texture, texels, color, material.get()});
  }
}

}  // namespace engine
