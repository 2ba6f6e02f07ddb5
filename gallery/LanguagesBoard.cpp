#include "engine/text/Localization.h"
#include "screens/ScreensManager.h"
#include "settings/language/LanguageUi.h"

namespace gallery {
namespace {

using namespace game;

/// The list of languages, once for each look: a look says what is written on the entries.
class LanguageSampleScene : public Component, public ICanvasVisual {
  FIELDS(LanguageSampleScene, Component, _infos, _infoRoot, _templatesRoot, _container, _element, _caller)
 public:
  void OnCreated() override {
    ScreensManager::Instance();
    for (const LanguageInfo& info : _infos) {
      LanguageUiElement& element = Instantiate(*_element, _templatesRoot);
      element.ApplyInfo(info);
      Instantiate(*_container, _infoRoot).SetElementTemplate(&element);
    }
    _caller.Show(this);
  }

  const CanvasVisualAnalyticsData& CanvasAnalyticsData() const override { return _analyticsData; }
  Component& CanvasBehaviour() override { return *this; }
  ScreenComponentCaller* ComponentCaller() override { return &_caller; }
  const ShowInfo& ShowData() const override { return _showData; }
  std::string Placement() const override { return "board"; }
  void SetPlacement(const std::string&) override {}

 private:
  std::vector<LanguageInfo> _infos;
  Ref<SceneObject> _infoRoot;
  Ref<SceneObject> _templatesRoot;  // asleep
  Ref<LanguageContainer> _container;
  Ref<LanguageUiElement> _element;
  ScreenComponentCaller _caller;
  ShowInfo _showData = std::make_shared<CanvasVisualShowInfo>();
  CanvasVisualAnalyticsData _analyticsData{"languages", "board"};
};
REGISTER(LanguageSampleScene)

}  // namespace
}  // namespace gallery
