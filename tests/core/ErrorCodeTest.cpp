#include <gmock/gmock.h>

#include "core/ErrorCode.h"
#include "tests/core/SampleTexts.h"

using namespace stelmaran;

namespace {

TEST(ErrorCodeTest, Messages) {
  SampleTexts texts;
  auto& game = Lookups::Get();
  game.currencyName = [](int id) { return fmt::format("currency {}", id); };
  game.gameVariable = [](std::string_view name) { return name == "fusionFamiliarsRequired" ? 1200 : 1500; };
  game.changenameCooldown = [] { return 5400999; };
  game.guildMemberLimit = [] { return 40; };
  for (auto [code, message] : std::initializer_list<std::pair<int, const char*>>{
           {20, "error_not_enough_currency(currency 1)"},
           {23, "error_not_enough_currency(currency 5)"},
           {127, "error_not_enough_currency(currency 13)"},
           {64, "error_code_64_desc(currency 7)"},
           {31, "error_code_31_desc(1,500,item_type_4_name)"},
           {95, "error_code_95_desc(1200,item_type_6_plural_name)"},
           {101, "error_code_101_desc(40)"},
           {111, "error_code_111_desc(1,500,item_type_6_name,ui_stable)"},
           {123, "error_code_123_desc(time_format_hour(1) 30:00)+"},
           {500, "error_code_500_desc"}})
    EXPECT_EQ(ErrorCode::getErrorMessage(code), message);
}

}  // namespace
