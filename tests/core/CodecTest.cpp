#include <gmock/gmock.h>
#include <zlib.h>

#include "core/util/Codec.h"
#include "tests/core/LogRecord.h"

using namespace stelmaran;

namespace {

std::string Pack(std::string_view text) {
  std::string packed(compressBound(text.size()), 0);
  uLongf size = packed.size();
  compress(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(text.data()),
           text.size());
  return packed.substr(0, size);
}

TEST(CodecTest, UnpacksTexts) {
  std::string large(1 << 20, 'x');
  EXPECT_EQ(Util::UncompressString(Pack(large)), large);
  EXPECT_EQ(Util::UncompressString(Pack("Élan & Co")), "Élan & Co");
  EXPECT_EQ(Util::UncompressString(Pack("Élan & Co"), true), "Élan &amp; Co");
  EXPECT_EQ(Util::Base64Decode("eJzLLS1JTVFIyy9SSMxTyMgvLQIAOWIGVA=="), "muted for an hour");
}

TEST(CodecTest, LogsWhatItCannotUnpack) {
  LogRecord log;
  std::string packed = Pack("a text that breaks off");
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
