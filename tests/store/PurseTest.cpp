/*
 * Loads the sample world and its language, then checks for the purses with a shortage code, apart
 * from the one for name changes, that the error message contains the name of their currency.
 */
#include "character/model/Purse.h"

#include <gmock/gmock.h>

#include "core/ErrorCode.h"
#include "data/language/Language.h"
#include "items/model/goods/CurrencyBook.h"
#include "tests/samples/SampleWorld.h"

namespace stelmaran {
namespace {

TEST(PurseTest, WhoIsShortOfACurrencyHearsWhich) {
  LoadSampleWorld();
  Language::Init(*Language::LoadLangFromDLC(false));
  for (const Purse& purse : Purse::All())
    if (purse.shortage && purse.currency != CurrencyRef::CURRENCY_CHANGENAME) {
      EXPECT_THAT(ErrorCode::getErrorMessage(purse.shortage),
                  testing::HasSubstr(CurrencyRef::GetCurrencyName(purse.currency)));
    }
}

}  // namespace
}  // namespace stelmaran
