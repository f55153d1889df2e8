#include <fmt/format.h>
#include <gtest/gtest.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>

namespace {

std::vector<std::string> ChosenTests(const testing::UnitTest& all) {
  std::vector<std::string> names;
  for (int i = 0; i < all.total_test_suite_count(); ++i) {
    const testing::TestSuite& suite = *all.GetTestSuite(i);
    for (int j = 0; j < suite.total_test_count(); ++j)
      if (auto* test = suite.GetTestInfo(j); test->should_run())
        names.push_back(fmt::format("{}.{}", suite.name(), test->name()));
  }
  return names;
}

bool PassesAlone(const std::string& name) {
  std::string program = "/proc/self/exe", filter = "--gtest_filter=" + name, brief = "--gtest_brief=1";
  char* arguments[] = {program.data(), filter.data(), brief.data(), nullptr};
  pid_t child;
  int status;
  return posix_spawn(&child, program.c_str(), nullptr, nullptr, arguments, environ) == 0 &&
         waitpid(child, &status, 0) == child && status == 0;
}

// There is one game to a process: one scene tree, one clock, one set of books. So each test has a process of
// its own, as under CTest, also when several are asked for at once.
class OneTestEach : public testing::EmptyTestEventListener {
  void OnTestProgramStart(const testing::UnitTest& all) override {
    auto names = ChosenTests(all);
    if (names.size() < 2) return;
    std::vector<std::string> failed;
    std::ranges::remove_copy_if(names, std::back_inserter(failed), PassesAlone);
    for (const auto& name : failed) fmt::print("[  FAILED  ] {}\n", name);
    fmt::print("{} of {} tests passed.\n", names.size() - failed.size(), names.size());
    std::exit(failed.empty() ? EXIT_SUCCESS : EXIT_FAILURE);
  }
};

}  // namespace

int main(int argc, char** argv) {
  unsetenv("DISPLAY");          // no test needs one, and D-Bus would look there for its session, and leak
  setenv("TZ", "NPT-5:45", 1);  // where it shows what goes by local time and shouldn't
  testing::InitGoogleTest(&argc, argv);
  testing::UnitTest::GetInstance()->listeners().Append(new OneTestEach);
  return RUN_ALL_TESTS();
}
