#include "BoardVisual.h"
#include "settings/language/LanguageUi.h"

namespace gallery {
namespace {

using namespace game;

/// The list of languages, once for each look: a look says what is written on the entries.
class LanguageSampleScene : public BoardVisual {
  FIELDS(LanguageSampleScene, BoardVisual, _infos, _infoRoot, _templatesRoot, _container, _element)
 public:
  void OnCreated() override {
    for (const LanguageInfo& info : _infos) {
      LanguageUiElement& element = Instantiate(*_element, _templatesRoot);
      element.ApplyInfo(info);
      Instantiate(*_container, _infoRoot).SetElementTemplate(&element);
    }
    ShowComponents(std::make_shared<CanvasVisualShowInfo>());
  }

 private:
  std::vector<LanguageInfo> _infos;
  Ref<SceneObject> _infoRoot;
  Ref<SceneObject> _templatesRoot;  // asleep
  Ref<LanguageContainer> _container;
  Ref<LanguageUiElement> _element;
};
REGISTER(LanguageSampleScene)

}  // namespace
}  // namespace gallery
