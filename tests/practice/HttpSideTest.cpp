/*
 * Checks the small HTTP server by handing raw request text to Respond and matching the raw
 * response, without a socket. Files are written into a temporary folder after the server object
 * exists, so it has to look at the disk on each request.
 */
#include "practice/HttpSide.h"

#include <gmock/gmock.h>

#include "tests/support/TempFolder.h"

using practice::HttpSide;
using testing::EndsWith;
using testing::HasSubstr;
using testing::StartsWith;

namespace {

struct HttpSideTest : testing::Test {
  // Each extra header must end with its own line break, because the blank line that closes the
  // request follows directly.
  std::string Get(const std::string& path, const std::string& headers = "") {
    return side.Respond("GET " + path + " HTTP/1.1\r\nHost: localhost\r\n" + headers + "\r\n");
  }
  TempFolder folder;
  HttpSide side{folder.path / "root", 11, 13, 12};
};

TEST_F(HttpSideTest, HandsOutFilesBelowItsRootOnly) {
  folder.Write("root/bundles/town.pack", "0123456789");
  folder.Write("secret", "no");
  EXPECT_THAT(Get("/bundles/town.pack?v=2"),
              AllOf(StartsWith("HTTP/1.1 200"), EndsWith("\r\n\r\n0123456789")));
  // The secret exists beside the root, so its 404 comes from the path leaving the root and not
  // from a missing file.
  for (auto path : {"/", "/missing", "/../secret", "/bundles/../../secret", "//etc/passwd", ""})
    EXPECT_THAT(Get(path), StartsWith("HTTP/1.1 404")) << path;
}

TEST_F(HttpSideTest, HandsOutFoldersAsAssetBundles) {
  folder.Write("root/set/art/wolf.txt", "wolf");
  folder.Write("root/set/data/news.txt", "news");
  // A folder is answered as one body: a line with size and name for its file, an empty line, then
  // the contents. Here 4 is the length of "wolf".
  EXPECT_THAT(Get("/set/art"), EndsWith("\r\n\r\n4 wolf.txt\n\nwolf"));
  EXPECT_THAT(Get("/set/linux.brelvix"),
              testing::ContainsRegex("\r\n\r\n[0-9a-f]{64}  art\n[0-9a-f]{64}  data\n$"));
}

TEST_F(HttpSideTest, GoesOnWithAnInterruptedDownload) {
  folder.Write("root/town.pack", "0123456789");
  auto whole = Get("/town.pack");
  // Skips the six characters of "ETag: " and keeps the value as sent, quotes included, because
  // If-Range must repeat it exactly.
  auto tag = whole.substr(whole.find("ETag: ") + 6);
  tag = tag.substr(0, tag.find('\r'));
  // From offset 7 of ten bytes, 7 to 9 remain. A tag that no longer matches gets the whole file,
  // so old and new halves are not joined, and offset 10 lies past the last byte.
  EXPECT_THAT(Get("/town.pack", "Range: bytes=7-\r\nIf-Range: " + tag + "\r\n"),
              AllOf(StartsWith("HTTP/1.1 206"), HasSubstr("Content-Range: bytes 7-9/10\r\n"),
                    EndsWith("\r\n\r\n789")));
  EXPECT_THAT(Get("/town.pack", "Range: bytes=7-\r\nIf-Range: \"another\"\r\n"), StartsWith("HTTP/1.1 200"));
  EXPECT_THAT(Get("/town.pack", "Range: bytes=10-\r\n"), StartsWith("HTTP/1.1 416"));
}

TEST_F(HttpSideTest, WritesItsPortsIntoDocuments) {
  folder.Write("root/server.xml", "<data><port>%LINK_PORT%</port><a url='localhost:%HTTP_PORT%'/></data>");
  EXPECT_THAT(Get("/server.xml"), EndsWith("<data><port>11</port><a url='localhost:12'/></data>"));
}

}  // namespace
