/*
 * Feeds small XML texts to Layout and checks the objects, components and complaints that come out.
 * A map in the fixture serves as the disk: Layout::load reads from it, so a test first puts its
 * layouts into the map and then opens them by path. The theme comes in through the same loader,
 * and the components registered at the top are what the tags and attributes of the layouts bind
 * to.
 */
#include <gtest/gtest.h>

#include "engine/scene/Layout.h"
#include "engine/scene/Scene.h"

using namespace engine;

namespace {

struct Label : Component {
  std::string text;
  Color color;
  COMPONENT(Label, Component, text, color)
};

struct Knob : Component {
  Handler click;
  // The pair gives the field another name in XML: do="OnPress" on a button fills click.
  COMPONENT(Knob, Component, (click, "do"))
};

class SampleWindow : public Component {
 public:
  Ref<Label> titleTxt;
  Ref<Object> panel;
  Ref<Knob> extraBtn;
  std::vector<Ref<Label>> tabs;
  int pressed = 0;
  void OnPress() { ++pressed; }
  // The question mark lets extraBtn stay unbound: the first test has no such object and still
  // opens its window, while a missing titleTxt is an error. OnPress is listed so that a layout can
  // name it.
  COMPONENT(SampleWindow, Component, titleTxt, panel, (extraBtn, "extraBtn?"), tabs, OnPress)
};

// A role picks a variant of a look, so <text role="title"> uses text.title; $gold takes the value
// declared first; slot="true" marks the object that receives the children written inside <window>.
constexpr std::string_view theme = R"(
<theme>
  <value name="gold" is="#ffcc00"/>
  <object name="text" size="10 10"><component class="Label"/></object>
  <text name="text.title" size="100 20" color="$gold"/>
  <object name="button" size="60 20"><component class="Knob"/><text name="label"/></object>
  <object name="window" anchor="fill"><object name="panel" slot="true"/><button name="closeBtn"/></object>
</theme>)";

class LayoutTest : public testing::Test {
 protected:
  // With std::less<> the map can be searched by string_view without building a string first.
  std::map<std::string, std::string, std::less<>> files{{"theme", std::string(theme)}};
  void SetUp() override {
    Layout::load = [this](std::string_view path) -> std::optional<std::string> {
      auto found = files.find(path);
      return found == files.end() ? std::nullopt : std::optional(found->second);
    };
    // The loader must be set before this, because the theme is itself fetched from the map.
    Layout::UseTheme("theme");
  }
  void TearDown() override {
    Scene::Reset();
    Layout::Forget();
    // The lambda captured this fixture, so it must not outlive the test.
    Layout::load = nullptr;
  }
};

TEST_F(LayoutTest, BindsNamesLooksValuesAndHandlers) {
  files["ui/SampleWindow"] = R"(
    <window>
      <text name="titleTxt" role="title" text="Mounts" at="0 75"/>
      <button name="goBtn" text="Go" do="OnPress" at="0 -60"/>
    </window>)";
  // The XML names no class: the component is found by the last part of the path.
  auto* window = Layout::Open("ui/SampleWindow")->Get<SampleWindow>();
  EXPECT_EQ(window->titleTxt->text, "Mounts");
  EXPECT_EQ(window->titleTxt->color, *Color::Parse("ffcc00"));
  EXPECT_EQ(window->titleTxt->object()->parent(), window->panel) << "children go to the look's slot";
  auto* button = window->panel->child("goBtn");
  EXPECT_EQ(button->child("label")->Get<Label>()->text, "Go");
  EXPECT_EQ(button->box().anchoredPosition, Vector2(0, -60));
  button->Get<Knob>()->click();
  EXPECT_EQ(window->pressed, 1);

  auto* second = Layout::Open("ui/SampleWindow")->Get<SampleWindow>();
  second->panel->child("goBtn")->Get<Knob>()->click();
  EXPECT_EQ(window->pressed, 1) << "each copy is wired to itself";
}

TEST_F(LayoutTest, VariesAnotherLayout) {
  files["ui/Row"] = R"(<object size="50 10"><text name="nameTxt" text="a"/><button name="b"/></object>)";
  // Children are matched with those of the base by name: nameTxt is changed in place, b is
  // inherited and more is added, which makes three.
  files["ui/WideRow"] =
      R"(<object base="ui/Row" size="90 10"><text name="nameTxt" text="b"/><text name="more"/></object>)";
  auto* row = Layout::Open("ui/WideRow");
  EXPECT_EQ(row->size(), Vector2(90, 10));
  EXPECT_EQ(row->childCount(), 3);
  EXPECT_EQ(row->child("nameTxt")->Get<Label>()->text, "b");
}

TEST_F(LayoutTest, ALayoutThatNamesItsOwnClassGetsItOnce) {
  files["ui/Label"] = R"(<object><component class="Label" text="a"/></object>)";
  auto labels = Layout::Open("ui/Label")->GetAllBelow<Label>();
  ASSERT_EQ(labels.size(), 1);
  EXPECT_EQ(labels[0]->text, "a");
}

TEST_F(LayoutTest, RefusesALayoutThatUsesItself) {
  files["one"] = R"(<object><object use="two"/></object>)";
  files["two"] = R"(<object><object use="one"/></object>)";
  EXPECT_THROW(Layout::Find("one"), LayoutError);
  // The failed attempt must leave no trace of "one", or it would still be refused once the circle
  // is broken.
  files["two"] = "<object/>";
  EXPECT_TRUE(Layout::Find("one"));
}

TEST_F(LayoutTest, SaysWhereALayoutIsWrong) {
  for (auto [xml, complaint] :
       {std::pair{"<window>\n<text name='titleTxt' colour='#fff'/></window>",
                  ":2: no component has an attribute 'colour'"},
        {"<window>\n\n<text color='nice'/></window>", ":3: color=\"nice\" makes no sense"},
        {"<window/>", ":1: SampleWindow needs an object 'titleTxt'"},
        {"<window><text name='titleTxt'/>\n<button do='OnNothing'/></window>",
         ":2: no component around it has an operation 'OnNothing'"},
        {"<window><text name='titleTxt'/><lamp/></window>", ":1: the theme has no <lamp>"},
        {"<window><text", ":1: "},
        {"<object use='ui/Missing'/>", ":1: no layout 'ui/Missing'"}}) {
    // Getting past Parse is the failure here. The complaint is sought as a part of the message, so
    // for the cut-off tag only the path and line count, not the XML parser's own words.
    try {
      Layout::Parse(xml, "ui/SampleWindow");
      ADD_FAILURE() << xml;
    } catch (const LayoutError& error) {
      EXPECT_NE(std::string(error.what()).find(std::string("ui/SampleWindow.xml") + complaint),
                std::string::npos)
          << error.what();
    }
  }
}

}  // namespace
