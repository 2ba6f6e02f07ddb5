#include "engine/ui/controls/Button.h"
#include "screens/sections/SectionBase.h"
#include "screens/sections/SectionsComponent.h"
#include "tests/ui/WidgetsTest.h"

using namespace game;

namespace {

/// Three pages with tabs; the change says how they come and go.
class SectionsTest : public WidgetsTest {
 protected:
  SectionsComponent& MakeSections(const std::string& change) {
    std::string pages;
    for (const char* name : {"A", "B", "C"})
      pages += fmt::format(R"(, {{ "name": "{0}", "rect": {{ "size": [100, 100] }},
        "SectionBase": {{ "sectionSwitcher": "#{0}", "selectSectionButton": "#{0} tab" }},
        "SwitchableUiObjectElement": {{ "objectsSwitcher": {{ "enabledObjects": ["#{0}/Page"] }} }},
        "children": [{{ "name": "Page" }}] }},
        {{ "name": "{0} tab", "rect": {{}}, "Button": {{}}, "SectionSelectionButton": {{ "selectSectionButton": "#{0} tab" }} }})",
                           name);
    sections = Make(fmt::format(R"({{ "name": "Sections", "rect": {{ "size": [100, 100] }},
          "SectionsComponent": {{ "sections": ["#A", "#B", "#C"], "startSectionIndex": 1, "sectionChangeImpl": {} }},
          "children": [{}] }})",
                                change, pages.substr(2)))
                   .Get<SectionsComponent>();
    sections->Initialize(nullptr);
    RunFrames();
    return *sections;
  }
  /// Pages that are there, and the current one.
  std::string Open() const {
    std::string text;
    for (SectionBase* section : sections->Sections())
      if (section->Owner().Child(0)->IsActive()) text += section->Owner().Name();
    return text + fmt::format(" {}", sections->CurrentSectionIndex());
  }
  static void Tap(const std::string& name) {
    for (Button* button : Scenes::FindAll<Button>())
      if (button->Owner().Name() == name + " tab") button->onClick();
  }
  Ref<SectionsComponent> sections;
};

TEST_F(SectionsTest, OneIsOpenAndComesBack) {
  SectionsComponent& made = MakeSections(R"("DummyShopSectionChangeImpl")");
  EXPECT_EQ(Open(), "B 1");
  made.SwitchSectionRight();
  made.SwitchSectionRight();
  EXPECT_EQ(Open(), "A 0") << "after the last comes the first";
  Tap("C");
  EXPECT_EQ(Open(), "C 2");
  made.Dispose();
  EXPECT_EQ(Open(), " -1");
  made.Initialize(nullptr);
  EXPECT_EQ(Open(), "C 2");
  made.Dispose();
  made.OverrideOpenSectionIndex = 0;
  made.Initialize(nullptr);
  EXPECT_EQ(Open(), "A 0");

  int refreshes = 0;
  RunFrames(2);
  made.OnSectionRefresh.Add(&owner, [&] { ++refreshes; });
  made.RefreshCurrentSection();
  made.RefreshCurrentSection();
  EXPECT_EQ(refreshes, 1) << "in one frame";
  RunFrames(2);
  SectionBase& section = *made.CurrentSection.Value();
  section.CanRefresh.SetValue("loading", false);
  made.RefreshCurrentSection();
  EXPECT_EQ(refreshes, 1);
  section.CanRefresh.RemoveValue("loading");
  EXPECT_EQ(refreshes, 2) << "made up for";
}

TEST_F(SectionsTest, PagesSlideAndNoneIsLeftBehind) {
  MakeSections(
      R"({ "class": "ScrollShopSectionChangeImpl", "scrollRoot": "#Sections", "rootRect": "#Sections", "focusInfo": { "duration": 0.3 } })");
  Tap("A");
  RunFrames(5);
  EXPECT_EQ(Open(), "AB 0") << "the old page is still seen";
  Tap("C");
  RunFrames(30);
  EXPECT_EQ(Open(), "C 2");
  EXPECT_NEAR(RectOf(sections->Owner())->AnchoredPosition().x, -200, 0.1f);
}

}  // namespace
