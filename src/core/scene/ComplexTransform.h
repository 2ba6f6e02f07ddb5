#pragma once
#include "core/lifecycle/HostExt.h"
#include "core/utils/MinMax.h"
#include "core/values/BoolValuesList.h"
#include "core/values/NumbersValuesList.h"

namespace game {

enum class BoolValuesListType : int32_t { None = 0, And = 1, Or = 2 };
ENUM(BoolValuesListType, None, And, Or)

class ComplexTransform;

/// Gives a composite transform a contribution of its own when that is created.
class ComplexTransformExt : public HostExt<ComplexTransform> {
  FIELDS(ComplexTransformExt, Object)
 protected:
  ComplexTransform& Transform() const { return *Host(); }
};

/// Sets its object's place, turn, size and activity, each made up of what several writers contribute under their own
/// keys. None of them overwrites another:
///
///   view.Positions.SetValue("shake", offset);      view.Positions.RemoveValue("shake");
///   view.Activity().SetValue("shop", false);
///
/// Places and sizes are added, turns follow one another in the order of their keys. The object's own state stands under
/// the empty key.
class ComplexTransform : public Component {
  FIELDS(ComplexTransform, Component, _boolListType, _isPositionsLocal, _isRotationsLocal, _exts)
 public:
  static constexpr const char* DefaultKey = "";

  Vector3ValuesList Positions;
  QuaternionValuesList Rotations;
  Vector3ValuesList Scales;
  /// The object is active while all say so, or any; see `BoolValuesListType`.
  BoolValuesList& Activity();

  glm::vec3 Position() const { return Positions.Sum(); }
  glm::quat Rotation() const { return Rotations.Sum(); }
  glm::vec3 Scale() const { return Scales.Sum(); }

  glm::vec3 DefaultPosition() const { return Positions.GetValue(DefaultKey); }
  glm::quat DefaultRotation() const { return Rotations.GetValue(DefaultKey); }
  glm::vec3 DefaultScale() const { return Scales.GetValue(DefaultKey); }
  void SetDefaultPosition(const glm::vec3& position) { Positions.SetValue(DefaultKey, position); }
  void SetDefaultRotation(const glm::quat& rotation) { Rotations.SetValue(DefaultKey, rotation); }
  void SetDefaultScale(const glm::vec3& scale) { Scales.SetValue(DefaultKey, scale); }

  /// Relative to the parent, and not in the world.
  bool IsPositionsLocal() const { return _isPositionsLocal; }
  bool IsRotationsLocal() const { return _isRotationsLocal; }

  /// Writes everything to the object anew.
  void RefreshAll();
  /// Makes the place where it stands its own one and all other contributions to it zero.
  void ResetPositions();
  /// To the log.
  void PrintAll() const;

  void OnCreated() override;

 private:
  void SetDefaultValues();
  void BindListeners();
  void RefreshPositions();
  void RefreshRotations();
  void RefreshScales();
  void RefreshActivity();

  BoolValuesListType _boolListType = BoolValuesListType::And;
  bool _isPositionsLocal = false;
  bool _isRotationsLocal = false;
  std::vector<std::unique_ptr<ComplexTransformExt>> _exts;
  std::unique_ptr<BoolValuesList> _activity;  // made when first asked for
};

/// Moves the object to a chance place nearby, so that copies do not stand in line.
class PositionOffsetComplexTransformExt : public ComplexTransformExt {
  FIELDS(PositionOffsetComplexTransformExt, ComplexTransformExt, _key, _offset)
 protected:
  void CreateImpl() override;

 private:
  std::string _key;
  MinMaxVector3 _offset;
};

}  // namespace game
