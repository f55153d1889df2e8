/*
 * Puts small scenes on a canvas and checks what driver::Inspect says about them. FindingsIn builds
 * a scene from XML, lets it settle, inspects it and removes it again. One table holds scenes with
 * a single fault each, the other scenes that look alike but must pass without a finding.
 */
#include "tests/samples/driver/Inspection.h"

#include <gmock/gmock.h>

#include "tests/support/GameStage.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

struct InspectionTest : WidgetStage {
  // Left open on purpose: whoever uses it adds the content and the closing tag.
  static inline const std::string clipped = "<object size='60 30'><component class='ClipBox'/>";

  std::set<std::string> FindingsIn(const std::string& xml) {
    engine::Object* shown = canvas->Adopt(engine::Layout::Parse("<object>" + xml + "</object>"));
    // The scene gets two frames before it is inspected, and it is destroyed afterwards so that its
    // faults don't turn up in the next case.
    Frame(2);
    auto findings = driver::Inspect();
    shown->Destroy();
    return findings;
  }
};

TEST_F(InspectionTest, NamesEachFault) {
  const std::pair<std::string, const char*> cases[] = {
      {"<text text='A long way from home' size='40 20' wrap='false'/>", "leaves its box"},
      {"<text text='A long way from home' size='60 20'/>", "leaves its box"},
      {"<text text='A long way from home' size='40 20' wrap='false' ellipsis='true'/>", "stub"},
      {"<text text='A long way from home' size='60 20' wrap='false' autoSize='true' minSize='3'/>",
       "too small"},
      {"<text text='A long way from home' at='380 0'/>", "cut off"},
      {clipped + "<text text='A long way from home'/></object>", "cut off"},
      {"<text text='Level ui_level_name'/>", "bare link"},
      {"<text text='Costs #value1# gold'/>", "unfilled"},
      {"<image sprite='ui/art/missing'/>", "question mark"},
      {"<button at='0 250'/>", "off the screen"},
      {"<button name='lower'/><button name='upper' at='20 0'/>", "lower lies under"},
      {"<object name='TutorialContainer'><object name='TutorialPopup'/><button name='tab' "
       "interactable='false'/>"
       "</object>",
       "points at tab, which can't end"},
  };
  // Exactly one finding is allowed, so a second complaint about the same scene fails too.
  for (auto& [xml, fault] : cases) EXPECT_THAT(FindingsIn(xml), ElementsAre(HasSubstr(fault))) << xml;
}

// Counterparts to the faults above: the ellipsis has 110 to fill instead of 40, and the link sits
// under an alpha of 0.
TEST_F(InspectionTest, LeavesAloneWhatIsMeantOrUnseen) {
  const std::string cases[] = {
      "<button text='Onward'/><button text='Back' at='0 40'/><text text='first_last@example.org' at='0 80'/>",
      "<text text='A long way from home' size='110 20' wrap='false' ellipsis='true'/>",
      "<scroll size='200 40'><text text='One, two, three, and many more than there is room for in "
      "here'/></scroll>",
      "<object><component class='GroupAlpha' alpha='0'/><text text='ui_hidden'/></object>",
      "<object tag='uninspected'><text text='ui_meant'/></object>",
  };
  for (auto& xml : cases) EXPECT_THAT(FindingsIn(xml), IsEmpty()) << xml;
}

}  // namespace
