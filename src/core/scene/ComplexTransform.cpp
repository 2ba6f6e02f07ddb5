/*
 * Combines keyed contributions into one position, rotation, scale and activity and writes the
 * results to the scene object. After OnCreated has bound the listeners, a list that reports a
 * refresh has its combined value written to the object. The object's state at creation becomes one
 * contribution among the others, so later writers build on it.
 */
#include "core/scene/ComplexTransform.h"

#include "core/collections/ListUtills.h"

namespace game {

REGISTER(ComplexTransformExt)
REGISTER(ComplexTransform)
REGISTER(PositionOffsetComplexTransformExt)

BoolValuesList& ComplexTransform::Activity() {
  // The kind of list is settled by the first call and kept; anything but Or, None included, gives
  // the And list.
  if (!_activity) {
    if (_boolListType == BoolValuesListType::Or)
      _activity = std::make_unique<OrBoolValuesList>();
    else
      _activity = std::make_unique<AndBoolValuesList>();
  }
  return *_activity;
}

void ComplexTransform::OnCreated() {
  // The order matters: the object's own state is stored while no listener can write it back, and
  // extensions run once the listeners are bound.
  SetDefaultValues();
  BindListeners();
  for (const auto& ext : _exts) ext->Create(*this);
  // What others contributed before counts from here on; without any, the object stays exactly as it is.
  if (Positions.UniqueCount() > 1) RefreshPositions();
  if (Rotations.UniqueCount() > 1) RefreshRotations();
  if (Scales.UniqueCount() > 1) RefreshScales();
  if (Activity().UniqueCount() > 1) RefreshActivity();
}

void ComplexTransform::SetDefaultValues() {
  const engine::Transform& transform = GetTransform();
  SetDefaultPosition(_isPositionsLocal ? transform.LocalPosition() : transform.Position());
  SetDefaultRotation(_isRotationsLocal ? transform.LocalRotation() : transform.Rotation());
  SetDefaultScale(transform.LocalScale());
  // With Or, an own value of true would keep the object active whatever the others say, so it
  // enters as false. With And, an object that starts inactive stays so until this value changes.
  Activity().SetValue(DefaultKey, Owner().IsActiveSelf() && _boolListType != BoolValuesListType::Or);
}

void ComplexTransform::BindListeners() {
  Positions.OnValueRefreshed.Add(this, &ComplexTransform::RefreshPositions);
  Rotations.OnValueRefreshed.Add(this, &ComplexTransform::RefreshRotations);
  Scales.OnValueRefreshed.Add(this, &ComplexTransform::RefreshScales);
  Activity().OnValueRefreshed.Add(this, &ComplexTransform::RefreshActivity);
}

void ComplexTransform::RefreshPositions() {
  if (_isPositionsLocal)
    GetTransform().SetLocalPosition(Position());
  else
    GetTransform().SetPosition(Position());
}

void ComplexTransform::RefreshRotations() {
  if (_isRotationsLocal)
    GetTransform().SetLocalRotation(Rotation());
  else
    GetTransform().SetRotation(Rotation());
}

void ComplexTransform::RefreshScales() { GetTransform().SetLocalScale(Scale()); }
void ComplexTransform::RefreshActivity() { Owner().SetActive(Activity().Result()); }

void ComplexTransform::RefreshAll() {
  RefreshPositions();
  RefreshRotations();
  RefreshScales();
  RefreshActivity();
}

void ComplexTransform::ResetPositions() {
  // Read before the loop, since zeroing the contributions can already move the object.
  const glm::vec3 position = _isPositionsLocal ? GetTransform().LocalPosition() : GetTransform().Position();
  // The keys stay in the list with zero values, so the sum afterwards is just the position stored
  // below.
  for (const std::string& key : Positions.Keys()) Positions.SetValue(key, glm::vec3(0));
  SetDefaultPosition(position);
}

void ComplexTransform::PrintAll() const {
  const auto print = [](const char* label, const auto& list) {
    const auto itself = [](const std::string& key) { return key; };
    log::Info("{}{}\n{}", label, ListUtills::ToJoinedString(list.Keys(), itself, ","), list.ToString());
  };
  print("Positions: ", Positions);
  print("Rotations: ", Rotations);
  print("Scales: ", Scales);
  // Printing does not create the activity list when nobody has asked for it yet.
  if (_activity) print("Activity: ", *_activity);
}

// Drawn once, at creation; the offset then stays under its key like any other contribution.
void PositionOffsetComplexTransformExt::CreateImpl() { Transform().Positions.SetValue(_key, _offset.RandomValue()); }

}  // namespace game
