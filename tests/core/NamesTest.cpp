#include <gmock/gmock.h>

#include "core/util/Names.h"
#include "core/util/Random.h"

using namespace stelmaran;

namespace {

TEST(NamesTest, EachFieldHasItsCharacters) {
  struct {
    char32_t c;
    bool name, herotag, guild, initials, email;
  } cases[] = {{' ', 0, 0, 1, 0, 0}, {'.', 0, 0, 0, 0, 1}, {'@', 0, 0, 0, 0, 1},  {'#', 0, 1, 0, 0, 0},
               {'-', 1, 1, 0, 0, 1}, {'_', 1, 1, 0, 0, 1}, {'x', 1, 1, 1, 1, 1},  {U'é', 1, 1, 1, 1, 1},
               {'^', 0, 0, 0, 0, 0}, {'"', 0, 0, 0, 0, 0}, {'\\', 0, 0, 0, 0, 0}, {U'€', 0, 0, 0, 0, 0}};
  for (auto& c : cases) {
    EXPECT_EQ(Util::CharacterNameAllowed(c.c), c.name) << unsigned(c.c);
    EXPECT_EQ(Util::CharacterNameAllowedWithHashtag(c.c), c.herotag) << unsigned(c.c);
    EXPECT_EQ(Util::GuildNameAllowed(c.c), c.guild) << unsigned(c.c);
    EXPECT_EQ(Util::GuildInitialsAllowed(c.c), c.initials) << unsigned(c.c);
    EXPECT_EQ(Util::EmailAllowed(c.c), c.email) << unsigned(c.c);
  }
}

TEST(NamesTest, Filters) {
  EXPECT_EQ(Util::FilterUnicodeCharacters("é e\u0301 🐉 ☂ x"), "é e   x");
  for (std::string word : {"นักรบผู้", "हिन्दी", "עִבְרִית"}) EXPECT_EQ(Util::FilterUnicodeCharacters(word), word);
  EXPECT_EQ(Util::FilterUnicodeCharacters("Zo\u0308\u20D0\uFE0F"), "Zo") << "marks of no script";
  EXPECT_EQ(Util::FilterUnicodeCharacters("Red-Owls (2)!", U"2", Util::FORBIDDEN_GUILDNAME_CHAR_CATEGORIES),
            "RedOwls ");
  EXPECT_EQ(Util::getStrippedNameString("Mára×_Ёж-7 ж\\!漢"), "Mára_Ёж-7ж\\");
}

TEST(NamesTest, EmailAddresses) {
  for (auto email : {"mara@example.org", "M.A+1@a-b.example.info"})
    EXPECT_TRUE(Util::emailIsValid(email)) << email;
  for (auto email : {"", "mara", "mara@example", "mara@example.o", "mara@example.games", "ma ra@example.org",
                     "mara@example.org\n"})
    EXPECT_FALSE(Util::emailIsValid(email)) << email;
}

TEST(RandomTest, KeepsItsBounds) {
  std::set<int> drawn;
  for (int i = 0; i < 200; ++i) drawn.insert(Util::randomInt(1, 3));
  EXPECT_EQ(drawn, (std::set{1, 2, 3}));
  EXPECT_EQ(Util::RandomNumber(2, 2), 2);
  for (auto [length, size] : {std::pair{8.f, 8u}, {2.5f, 3u}, {0.f, 0u}})
    EXPECT_EQ(Util::RandomString(length).size(), size);
}

}  // namespace
