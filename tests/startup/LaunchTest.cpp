/*
 * Feeds words to the launch options as a command line would and checks the first window's size
 * against several displays.
 */
#include <gmock/gmock.h>

#include "data/config/LaunchOption.h"
#include "engine/draw/Window.h"

using engine::Vector2;
using stelmaran::LaunchOption;

namespace {

// Nothing here registers it by hand: defining it is enough for Read and Help to know it.
LaunchOption colourOption{"--colour", "NAME", "of the sky"};

std::string ReadOptions(std::vector<std::string> words) {
  std::vector<char*> pointers;
  for (auto& word : words) pointers.push_back(word.data());
  return LaunchOption::Read(pointers);
}

TEST(LaunchTest, OptionsAreReadAndToldOf) {
  EXPECT_EQ(ReadOptions({"--color"}), "unknown option --color");
  EXPECT_EQ(ReadOptions({"--colour"}), "--colour needs its NAME");
  EXPECT_EQ(colourOption.ValueOr("blue"), "blue");
  EXPECT_EQ(ReadOptions({"--colour", "red"}), "");
  EXPECT_EQ(colourOption.ValueOr("blue"), "red");
  EXPECT_THAT(LaunchOption::Help(), testing::ContainsRegex("--colour NAME +of the sky"));
}

TEST(LaunchTest, APhoneIsPlayedByThePlayerWhoseDeviceRemembersHim) {
  ReadOptions({"--phone"});
  EXPECT_FALSE(LaunchOption::AnyDrives());
  ReadOptions({"--phone", "--walk", "a.walk"});
  EXPECT_TRUE(LaunchOption::AnyDrives());
}

TEST(LaunchTest, TheFirstWindowSuitsTheDisplay) {
  // Sizes are 800 by 480 times 1, 1.25, 1.5, 2 and 4. The first is kept even on a display only 640
  // wide; on 1366 by 768 a factor of 1.5 would fit but 1.25 is taken, which leaves room around the
  // window.
  const std::pair<Vector2, Vector2> cases[] = {{{640, 480}, {800, 480}},
                                               {{1366, 768}, {1000, 600}},
                                               {{1440, 900}, {1200, 720}},
                                               {{1920, 1080}, {1600, 960}},
                                               {{3840, 2160}, {3200, 1920}}};
  for (auto [display, size] : cases) EXPECT_EQ(engine::Window::SizeToSuit({800, 480}, display), size);
}

}  // namespace
