/*
 * Checks which addresses Open passes on to Show, with a subclass that notes them instead of
 * opening anything. Only http and https addresses with both slashes get through, in any case and
 * unchanged; blanks and line breaks rule an address out.
 */
#include "engine/system/SystemBrowser.h"

#include <gtest/gtest.h>

namespace {

struct Notebook : engine::SystemBrowser {
  std::vector<std::string> shown;
  void Show(const std::string& url) override { shown.push_back(url); }
};

TEST(SystemBrowserTest, OpensOnlyWebPages) {
  Notebook browser;
  for (auto url : {"https://example.org/forum?a=1&b='$(x)'", "HTTP://example.org", "file:///etc/passwd", "",
                   "--help", "javascript:alert(1)", "https:/example.org", "https://example.org/a b",
                   "https://example.org\n-x", " https://example.org"})
    browser.Open(url);
  EXPECT_EQ(browser.shown,
            (std::vector<std::string>{"https://example.org/forum?a=1&b='$(x)'", "HTTP://example.org"}));
}

}  // namespace
