#pragma once
#include "characters/sight/CharacterTargetingControllerBase.h"
#include "core/utils/MinMax.h"
#include "engine/assets/Layers.h"

namespace game {

/// From which direction the angles of sight are counted.
enum class CharacterTargetingType : int32_t { None = 0, Forward = 1, VectorRight = 2 };
ENUM(CharacterTargetingType, None, Forward, VectorRight)

struct CharacterRotationVisionInfo {
  VALUE(CharacterRotationVisionInfo, Range, DefaultLookPointOffset)
  MinMaxFloat Range;  // degrees
  glm::vec3 DefaultLookPointOffset{0};
};

/// Sees the player within ranges of angles, as far as nothing stands between.
class CharacterTargetingController : public CharacterTargetingControllerBase {
  FIELDS(CharacterTargetingController, CharacterTargetingControllerBase, _visionDistance, _breakTargetingLayer,
         _targetingType, _defaultVisionAngles)
 public:
  // A weapon that is aimed by itself brings its own ones.
  std::vector<CharacterRotationVisionInfo> CurrentAvailableAngles;
  CharacterTargetingType TargetingType = CharacterTargetingType::None;

  float VisionDistance() const override { return _visionDistance; }

  void Initialize() override;
  void Dispose() override;

  void OnFrame() override;

 private:
  bool CanSee(const game::Character& target) const;

  float _visionDistance = 7;
  LayerMask _breakTargetingLayer{0};
  CharacterTargetingType _targetingType = CharacterTargetingType::Forward;
  std::vector<CharacterRotationVisionInfo> _defaultVisionAngles;
};

}  // namespace game
