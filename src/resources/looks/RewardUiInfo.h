#pragma once
#include "core/collections/ListUtills.h"
#include "engine/maths/Color.h"
#include "resources/looks/UiInfoContainer.h"

namespace engine {
class Sprite;
}

namespace game {

class EditorRewardUiElement;
class RewardView;

/// Which members of a look are set.
enum class RewardUiInfoSelection : int32_t {
  None = 0,
  UiElement = 1,
  MainSprite = 2,
  HasPad = 32,
  PadSprite = 64,
  PadColor = 128,
  Name = 1024,
  TextFormat = 2048,
  Size = 32768,
  EditorUiElement = 1 << 29,
  Exts = 1 << 30,
  All = -1,
};
ENUM(RewardUiInfoSelection, None, UiElement, MainSprite, HasPad, PadSprite, PadColor, Name, TextFormat, Size,
     EditorUiElement, Exts, All)
constexpr RewardUiInfoSelection operator|(RewardUiInfoSelection a, RewardUiInfoSelection b) {
  return RewardUiInfoSelection(int32_t(a) | int32_t(b));
}

/// The tags of places where rewards look special.
struct RewardUiElementTag {
  static constexpr const char* Empty = "";
  static constexpr const char* Locked = "locked";
  static constexpr const char* RewardPopup = "RewardPopup";
  static constexpr const char* StealthEntity = "StealthEntity";
  static constexpr const char* StealthOverrideEntity = "StealthOverrideEntity";
  static constexpr const char* StealthBarItemReward = "StealthBarItemReward";
  static constexpr const char* StealthBarOverrideReward = "StealthBarOverrideReward";
  static constexpr const char* StealthWinBossReward = "StealthWinBossReward";
  static constexpr const char* StealthWinEnemyReward = "StealthWinEnemyReward";
};

/// Something more to know about a look, for whoever asks for its kind.
class RewardUiInfoExt : public Object {
  FIELDS(RewardUiInfoExt, Object)
 public:
  virtual ~RewardUiInfoExt() = 0;
};

/// How a reward looks in one place: `reward.UiInfo("locked").Sprite()`. What it does not set is left to the view.
///
///   { "uIElement": "ui/rewards/Reward", "sprite": "icons/coin", "name": "Coins" }
class RewardUiInfo : public Object, public IUiInfo {
 public:
  VALUE(RewardUiInfo, _tag, _selection, _uIElement, _sprite, _hasPad, _padSprite, _padColor, _name, _textFormat, _size,
        _editorUiElement, _exts)

  RewardUiInfo() = default;
  RewardUiInfo(engine::Sprite* sprite, std::string name);
  RewardUiInfo(RewardUiInfo&&) = default;  // its extras are its own, so it is never copied
  RewardUiInfo& operator=(RewardUiInfo&&) = default;

  const std::string& Tag() const override { return _tag; }
  RewardUiInfoSelection Selection() const { return _selection; }
  bool Has(RewardUiInfoSelection member) const { return (int32_t(_selection) & int32_t(member)) != 0; }

  /// The template that shows it.
  RewardView* UIElement() const { return _uIElement; }
  engine::Sprite* Sprite() const { return _sprite; }
  bool HasPad() const { return _hasPad; }
  engine::Sprite* PadSprite() const { return _padSprite; }
  const Color& PadColor() const { return _padColor; }
  /// A term.
  const std::string& Name() const { return _name; }
  /// Of the amount.
  const std::string& TextFormat() const { return _textFormat; }
  const glm::vec2& Size() const { return _size; }
  game::EditorRewardUiElement* EditorUiElement() const { return _editorUiElement; }

  /// The first of this kind, or none.
  template <class T>
  T* GetExt() const {
    return ListUtills::GetTElement<T>(_exts);
  }
  template <class T>
  bool TryGetExt(T*& ext) const {
    return ext = GetExt<T>();
  }

  /// One of each kind of extras may come from every source.
  void SetupFromInfo(const IUiInfo& source) override;
  std::string ToString() const;

  /// Whatever an asset gives is set; `selection` adds members whose value is the usual one.
  void OnRead();

 private:
  void Select(RewardUiInfoSelection member) { _selection = _selection | member; }

  std::string _tag;
  RewardUiInfoSelection _selection = RewardUiInfoSelection::None;
  Ref<RewardView> _uIElement;
  Ref<engine::Sprite> _sprite;
  bool _hasPad = false;
  Ref<engine::Sprite> _padSprite;
  Color _padColor{0, 0, 0, 0};
  std::string _name;
  std::string _textFormat = "{0}";
  glm::vec2 _size{0};
  Ref<game::EditorRewardUiElement> _editorUiElement;
  std::vector<std::unique_ptr<RewardUiInfoExt>> _exts;
};

class RewardUiInfoContainer : public UiInfoContainer<RewardUiInfo, RewardUiInfoContainer> {};

}  // namespace game
