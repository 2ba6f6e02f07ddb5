#pragma once
#include "core/Engine.h"

namespace game {

/// Keeps as many copies of an element as were ever needed, and shows the first ones. Derived classes name `T`, and
/// these fields, for their assets.
template <class T>
class ElementsCreator : public Component {
 public:
  int CurrentCount = 0;
  const std::vector<Ref<T>>& CreatedElements() const { return createdElements; }

  void Refresh() { Refresh(baseCount); }
  void Refresh(int targetCount) {
    CurrentCount = targetCount;
    while (int(createdElements.size()) < targetCount)
      createdElements.emplace_back(&Instantiate(*elementTemplate, createRoot ? &createRoot->Owner() : nullptr));
    for (int i = 0; i < int(createdElements.size()); ++i)
      if (createdElements[i]) createdElements[i]->Owner().SetActive(i < targetCount);
  }

 protected:
  Ref<T> elementTemplate;
  Ref<Transform> createRoot;
  int baseCount = -1;

 private:
  std::vector<Ref<T>> createdElements;
};

}  // namespace game
