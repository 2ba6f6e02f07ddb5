#include "characters/Character.h"
#include "characters/bots/BotStateTransitionController.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Text.h"
#include "modes/arena/fight/LevelArena.h"

namespace gallery {
namespace {

using namespace game;

/// On a level: says above each opponent in which state his graph is.
class BotStateTags : public Component {
  FIELDS(BotStateTags, Component, _tag, _height)
 public:
  void OnLateFrame() override {
    auto& level = *Owner().Get<LevelBase>();
    for (const Character* character : level.Characters()) {
      const auto* graph = character->Owner().Get<BotStateTransitionController>();
      if (!graph || !graph->CurrentState()) continue;
      Ref<Text>& tag = _tags[character];
      if (!tag) tag = &Instantiate(*_tag, &level.CanvasUiSpawnObjectsRoot()->Owner());
      const BotStateBase& state = *graph->CurrentState();
      tag->SetText(NameOf(state));
      tag->GetTransform().SetPosition(character->CenterPoint()->Position() + glm::vec3(0, _height, 1));
    }
  }

 private:
  static std::string NameOf(const BotStateBase& state) {
    const std::string name(TypeName(state));
    const size_t from = name.rfind(':') == std::string::npos ? 0 : name.rfind(':') + 1;
    return name.substr(from, name.rfind("BotState") - from);
  }

  Ref<Text> _tag;
  float _height = 1.35f;
  std::map<const Character*, Ref<Text>> _tags;
};
REGISTER(BotStateTags)

/// An arena whose opponents stand in its template; no lobby has drawn them. It has no end.
class ArenaOfTemplates : public LevelArena {
  FIELDS(ArenaOfTemplates, LevelArena)
 protected:
  void InitCharacters() override { Player()->SetImmortallyByLevel(true); }
};
REGISTER(ArenaOfTemplates)

}  // namespace
}  // namespace gallery
