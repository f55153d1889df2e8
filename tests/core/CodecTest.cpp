#include <gmock/gmock.h>

#include "core/util/Codec.h"
#include "core/util/Zlib.h"
#include "tests/core/LogRecord.h"

using namespace stelmaran;

namespace {

TEST(CodecTest, UnpacksTexts) {
  std::string large(1 << 20, 'x');
  EXPECT_EQ(Util::UncompressString(Deflate(large)), large);
  EXPECT_EQ(Util::UncompressString(Deflate(large + "x")), "") << "only documents may be larger";
  EXPECT_EQ(Util::UncompressString(Deflate(large + "x"), true), large + "x");
  EXPECT_EQ(Util::UncompressString(Deflate("Élan & Co")), "Élan & Co");
  EXPECT_EQ(Util::UncompressString(Deflate("Élan & Co"), true), "Élan &amp; Co");
  EXPECT_EQ(Util::Base64Decode("eJzLLS1JTVFIyy9SSMxTyMgvLQIAOWIGVA=="), "muted for an hour");
}

TEST(CodecTest, PacksBehindASize) {
  using namespace std::string_literals;
  EXPECT_EQ(Inflate(Util::compressString("Élan")), "\0\5Élan"s);
  EXPECT_EQ(Util::compressString(std::string(1 << 16, 'x')), "");
  const std::string mara =  // gzip
      "\x1f\x8b\x08\0\0\0\0\0\x02\x03\xf3\x4d\x2c\x4a\x04\0\x51\xb4\x93\x26\x04\0\0\0"s;
  EXPECT_EQ(Util::DecompressString(mara), "Mara");
  EXPECT_EQ(Util::Decompress("\4\0\0\0"s + mara), "Mara");
  EXPECT_EQ(Util::Decompress("\5\0\0\0"s + mara), "");
}

TEST(CodecTest, LogsWhatItCannotUnpack) {
  LogRecord log;
  std::string packed = Deflate("a text that breaks off");
  for (std::string bytes : {std::string(), std::string("no"), packed.substr(0, packed.size() - 3)}) {
    log.entries.clear();
    EXPECT_EQ(Util::UncompressString(bytes), "");
    EXPECT_EQ(log.entries.size(), 1u);
  }
  EXPECT_EQ(Util::Base64Decode("b2s="), "");
  EXPECT_EQ(Util::Base64Decode("?"), "");
}

TEST(CodecTest, DigestsCountOtherCharactersAsQuestionMarks) {
  EXPECT_EQ(Util::MD5(""), "d41d8cd98f00b204e9800998ecf8427e");
  EXPECT_EQ(Util::MD5("abc"), "900150983cd24fb0d6963f7d28e17f72");
  EXPECT_EQ(Util::MD5("é漢"), Util::MD5("??"));
}

}  // namespace
