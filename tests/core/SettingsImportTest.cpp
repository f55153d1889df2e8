/*
 * Builds settings files byte by byte and checks what their import leaves in a store. SolFile
 * collects entries and puts a header before them; the fixture writes the bytes to a folder and
 * hands it to Util::GetSharedObjects with MapStore as the receiver. The last test gives the bytes
 * straight to the parser instead.
 */
#include <gmock/gmock.h>

#include "core/settings/SettingsImport.h"
#include "core/settings/SharedObject.h"
#include "tests/support/TempFolder.h"

using namespace stelmaran;

namespace {

// Writes a file as the former client did.
struct SolFile {
  std::string entries;

  // High byte first: size is lowered before the shift, so Big(5, 2) gives 00 05.
  static std::string Big(uint64_t value, int size) {
    std::string bytes;
    while (size--) bytes += char(value >> size * 8);
    return bytes;
  }
  // The low bit marks a text written out in place, the rest is its length: "u-1" starts with 3 * 2
  // + 1 = 7. Only lengths below 64 fit the one byte.
  static std::string Text(std::string_view text) { return char(text.size() * 2 + 1) + std::string(text); }
  SolFile& Add(std::string_view name, int marker, std::string_view value = {}) {
    return Raw(Text(name) + char(marker) + std::string(value));
  }
  // value has to stay below 128, or its high bit would announce another byte.
  SolFile& Int(std::string_view name, int value) { return Add(name, TYPE_INT, std::string(1, char(value))); }
  SolFile& Raw(const std::string& entry) {
    entries += entry + '\0';
    return *this;
  }
  std::string Bytes() const {
    std::string rest = "TCSO" + Big(0x40000, 4) + Big(0, 2) + Big(5, 2) + "local" + Big(3, 4) + entries;
    return Big(0xBF, 2) + Big(rest.size(), 4) + rest;
  }
};

// Keeps each value in a form that tells its setter: 2, 0.25f, 'u-1' or on. A value written with
// the wrong type thus fails the comparison.
struct MapStore : SettingsStore {
  std::map<std::string, std::string> values;
  int GetInt(const std::string& key, int absent) override {
    return values.contains(key) ? std::stoi(values[key]) : absent;
  }
  void SetInt(const std::string& key, int value) override { values[key] = fmt::to_string(value); }
  void SetFloat(const std::string& key, float value) override { values[key] = fmt::format("{}f", value); }
  void SetString(const std::string& key, const std::string& value) override {
    values[key] = "'" + value + "'";
  }
  void SetFlag(const std::string& key, bool value) override { values[key] = value ? "on" : "off"; }
  std::string Digest(const std::string& password) override { return "digest of " + password; }
};

struct SettingsImportTest : testing::Test {
  void Import(const std::string& bytes) {
    folder.Write("local.sol", bytes);
    Util::GetSharedObjects(folder.path, store);
  }
  TempFolder folder;
  MapStore store;
};

TEST_F(SettingsImportTest, CarriesTheKnownSettingsOver) {
  SolFile file;
  // The tier and the speed precede CHARACTER_ID and BRAWL_SELECTED, which their keys need: 3 ends
  // up under BRAWL_TIER_SELECTED_5_77. Keys mustn't depend on the order of the entries.
  file.Int("BRAWL_TIER_SELECTED", 3).Int("BATTLE_SPEED", 2).Add("UID", TYPE_STRING, SolFile::Text("u-1"));
  file.Add("PASSWORD", TYPE_STRING, SolFile::Text("secret"))
      .Add("ADMIN_PASSWORD", TYPE_STRING, SolFile::Text(""));
  file.Int("CHARACTER_ID", 77).Int("BRAWL_SELECTED", 5).Int("MUSIC_VOLUME", 1);
  file.Add("SOUND_VOLUME", TYPE_DOUBLE, SolFile::Big(std::bit_cast<uint64_t>(0.25), 8));
  file.Add("NOTIFICATIONS_OTHER", TYPE_BOOL_FALSE).Add("ANIMATIONS", TYPE_BOOL_TRUE).Int("SOMETHING_ELSE", 1);
  file.Add("ADS_DISABLED", 9, "what?").Add("EMAIL", TYPE_UNDEFINED);
  Import(file.Bytes() + "more");
  // An empty password isn't digested, a flag without a boolean marker is off, and the unknown and
  // the undefined entry leave no key.
  EXPECT_EQ(store.values, (std::map<std::string, std::string>{{"UID", "'u-1'"},
                                                              {"PASSWORD", "'digest of secret'"},
                                                              {"ADMIN_PASSWORD", "''"},
                                                              {"MUSIC_VOLUME", "0f"},
                                                              {"SOUND_VOLUME", "0.25f"},
                                                              {"CHARACTER_ID", "77"},
                                                              {"BATTLE_SPEED_77", "2"},
                                                              {"NOTIFICATIONS_OTHER", "off"},
                                                              {"ANIMATIONS", "on"},
                                                              {"ADS_DISABLED", "off"},
                                                              {"BRAWL_SELECTED_77", "5"},
                                                              {"BRAWL_TIER_SELECTED_5_77", "3"}}));
}

TEST_F(SettingsImportTest, WritesNothingFromABadFile) {
  std::string good = SolFile().Int("CHARACTER_ID", 7).Add("UID", TYPE_STRING, SolFile::Text("u-1")).Bytes();
  std::string huge = SolFile().Raw("\xBF\xFF\xFF\xFF").Bytes();  // a text of 128 MB, it says
  // The cut leaves the length byte of "u-1" without its three characters. The last two files are
  // well formed, but a missing or empty UID is refused too.
  for (const std::string& bytes :
       {std::string(), good.substr(0, good.size() - 4), huge, SolFile().Int("CHARACTER_ID", 7).Bytes(),
        SolFile().Int("CHARACTER_ID", 7).Add("UID", TYPE_STRING, SolFile::Text("")).Bytes()})
    EXPECT_THROW(Import(bytes), std::runtime_error);
  EXPECT_TRUE(store.values.empty());
  // Nothing to import is no error.
  EXPECT_NO_THROW(Util::GetSharedObjects(folder.path / "nowhere", store));
  EXPECT_NO_THROW(Util::GetSharedObjects({}, store));
}

TEST(SharedObjectTest, NumbersAndReferences) {
  auto parse = [](const SolFile& file) { return SharedObjectParser::ParseBytes(file.Bytes()).values; };
  // Each byte gives seven bits and a high bit that says more follow; a fourth gives all eight, for
  // 29 bits with a sign. 81 00 is 1 * 128 + 0, and C0 80 80 00 is 2^28 - 2^29 = -268435456.
  for (auto [bytes, value] :
       std::initializer_list<std::pair<std::string, int>>{{{5}, 5},
                                                          {"\x81" + std::string(1, 0), 128},
                                                          {"\xFF\xFF\x7F", 2097151},
                                                          {"\xBF\xFF\xFF\xFF", 268435455},
                                                          {"\xC0\x80\x80" + std::string(1, 0), -268435456},
                                                          {"\xFF\xFF\xFF\xFF", -1}})
    EXPECT_EQ(parse(SolFile().Add("n", TYPE_INT, bytes)).at(0).int_val, value);

  SolFile file;
  file.Add("a", TYPE_STRING, SolFile::Text(""))
      .Add("b", TYPE_STRING, std::string(1, 0));  // the first text: "a"
  // 40 is even, so it refers to text 20, which this file lacks. The five entries leave three
  // values, and Get takes the first b.
  file.Int("b", 4).Int("b", 4).Raw({char(40), TYPE_NULL});
  auto values = parse(file);
  ASSERT_EQ(values.size(), 3u);
  EXPECT_EQ(values[1].string_val, "a");
  EXPECT_EQ(SharedObject{values}.Get("b").type, TYPE_STRING);
}

}  // namespace
