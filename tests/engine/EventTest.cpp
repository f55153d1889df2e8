#include <gtest/gtest.h>

#include "engine/core/Event.h"

using engine::Event;
using engine::Mortal;
using engine::Ref;

namespace {

struct Listener : Mortal {
  std::string heard;
  std::function<void()> reaction;
  void OnWord(std::string word) {
    heard += word;
    if (reaction) reaction();
  }
};

TEST(RefTest, ReadsNoneOnceTheTargetIsGone) {
  auto target = std::make_unique<Listener>();
  Ref<Listener> ref = target.get();
  std::vector<Ref<Mortal>> list{ref};
  EXPECT_EQ(ref, target.get());
  target.reset();
  EXPECT_FALSE(ref);
  EXPECT_EQ(list[0].get(), nullptr);
}

TEST(EventTest, ListenersEndWithTheirOwner) {
  Event<std::string> event;
  auto a = std::make_unique<Listener>();
  Listener b;
  event.Add(a.get(), &Listener::OnWord);
  event.Add(&b, &Listener::OnWord);
  a->reaction = [&] { a.reset(); };  // an owner may die while it listens
  event.Raise("x");
  event.Raise("y");
  EXPECT_EQ(b.heard, "xy");
}

TEST(EventTest, RaisingRunsOverASnapshot) {
  Event<std::string> event;
  Listener a, b, late;
  event.Add(&a, &Listener::OnWord);
  event.Add(&b, &Listener::OnWord);
  a.reaction = [&] {
    event.Remove(&b, &Listener::OnWord);
    event.Add(&late, &Listener::OnWord);
  };
  event.Raise("1");
  a.reaction = nullptr;
  event.Raise("2");
  EXPECT_EQ(a.heard, "12");
  EXPECT_EQ(b.heard, "1");
  EXPECT_EQ(late.heard, "2");
}

}  // namespace
