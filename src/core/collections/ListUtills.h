#pragma once
#include "core/utils/TextFormat.h"
#include "engine/maths/Random.h"

namespace game {

/// An element that knows its place in the one list that holds it, so that it leaves in no time. Only `ListUtills` moves
/// such elements.
struct IUnorderedListElement {
  int ListIndex = -1;
};

/// What the game does with lists. `list` is anything with a size and places; no element is changed unless it says so.
struct ListUtills {
  // ---- Places

  /// The nearest one there is.
  static int ClampIndex(const auto& list, int index) {
    return index < 0 ? 0 : std::min(index, int(std::size(list)) - 1);
  }
  /// Beyond the end comes the first, before the first the last.
  static int ClampIndexCircle(const auto& list, int index) {
    const int count = int(std::size(list));
    return index >= count ? 0 : index < 0 ? count - 1 : index;
  }
  static int ClampIndexByRemainder(const auto& list, int index) {
    const int64_t place = std::abs(int64_t(index));
    return int(std::size(list) == 0 ? place : place % int64_t(std::size(list)));
  }
  static bool IsIndexCorrect(const auto& list, int index) { return index >= 0 && index < int(std::size(list)); }

  // ---- Elements

  template <class List>
  static auto& GetElementSafeByIndex(List& list, int index, bool takeNearest) {
    return list.at(size_t(takeNearest ? ClampIndex(list, index) : ClampIndexCircle(list, index)));
  }
  template <class List>
  static auto& LastItem(List& list) {
    return list.at(std::size(list) - 1);
  }
  template <class T>
  static T LastItemOrDefault(const std::vector<T>& list, const T& defaultValue) {
    return list.empty() ? defaultValue : list.back();
  }
  template <class T>
  static T ExtractLastItem(std::vector<T>& list) {
    T last = std::move(LastItem(list));
    list.pop_back();
    return last;
  }
  template <class T>
  static std::vector<T> GetFirstNElements(const std::vector<T>& list, int count) {
    if (count < 0) throw std::out_of_range("a list has no negative number of elements");
    return {list.begin(), list.begin() + std::min(count, int(list.size()))};
  }
  /// The first that is a TR, or none; the list holds references or pointers, empty ones too.
  template <class TR>
  static TR* GetTElement(const auto& list) {
    for (const auto& element : list)
      if (TR* found = element ? dynamic_cast<TR*>(&*element) : nullptr) return found;
    return nullptr;
  }
  /// What stands under the key; a new value when there was none.
  static auto& ExtractValue(auto& dictionary, const auto& key) { return dictionary[key]; }

  // ---- Chance

  static int GetRandomIndex(const auto& list) { return Random::Range(0, int(std::size(list))); }
  /// 0 when none is left.
  static int GetRandomIndex(const auto& list, const std::vector<int>& excludedIndexes) {
    std::vector<int> left;
    for (int i = 0; i < int(std::size(list)); ++i)
      if (!Contains(excludedIndexes, i)) left.push_back(i);
    return GetRandomElement(left);
  }
  /// The default of the type from an empty list.
  template <class T>
  static T GetRandomElement(const std::vector<T>& list) {
    return list.empty() ? T{} : list[size_t(GetRandomIndex(list))];
  }
  template <class T>
  static T GetRandomElement(const std::vector<T>& list, const std::type_identity_t<T>& excludedElement) {
    return GetRandomElement(list, std::vector<T>{excludedElement});
  }
  template <class T>
  static T GetRandomElement(const std::vector<T>& list, const std::vector<T>& excludedElements) {
    std::vector<T> left;
    for (const T& element : list)
      if (!Contains(excludedElements, element)) left.push_back(element);
    return GetRandomElement(left);
  }
  /// Each place is drawn once at most.
  template <class T>
  static std::vector<T> GetRandomElements(std::vector<T> list, int count) {
    if (count > int(list.size())) throw std::out_of_range("more elements are wanted than there are");
    std::vector<T> drawn;
    while (count-- > 0) {
      const int index = GetRandomIndex(list);
      drawn.push_back(std::move(list[size_t(index)]));
      list.erase(list.begin() + index);
    }
    return drawn;
  }
  static void Shuffle(auto& list) {
    for (size_t count = std::size(list); count > 1; --count)
      std::swap(list[size_t(Random::Range(0, int(count)))], list[count - 1]);
  }

  // ---- Order

  static void SetElementToIndex(auto& list, int oldIndex, int newIndex) {
    std::swap(list.at(size_t(oldIndex)), list.at(size_t(newIndex)));
  }
  /// Changes places with the one there, if it is in the list.
  static void SetNewIndex(auto& list, const auto& element, int newIndex) {
    const auto found = std::find(std::begin(list), std::end(list), element);
    if (found != std::end(list)) std::swap(*found, list.at(size_t(newIndex)));
  }
  /// The list holds references or pointers to an IUnorderedListElement, as do the next three.
  static void AddUnorderedElement(auto& list, auto element) {
    element->ListIndex = int(list.size());
    list.push_back(std::move(element));
  }
  /// Changes places with the one there. Throws when the element is in no list.
  static void SetElementToIndex(auto& list, std::derived_from<IUnorderedListElement> auto& element, int newIndex) {
    const int oldIndex = element.ListIndex;
    SetElementToIndex(list, oldIndex, newIndex);
    list[size_t(oldIndex)]->ListIndex = oldIndex;
    element.ListIndex = newIndex;
  }
  /// The last one takes the free place. Throws when the element is in no list.
  static void RemoveUnorderedElement(auto& list, auto& element) {
    SetElementToIndex(list, element, int(list.size()) - 1);
    list.pop_back();
    element.ListIndex = -1;
  }
  /// Keeps the order of the others.
  static void RemoveUnorderedElementDefault(auto& list, auto& element) {
    if (std::erase_if(list, [&](const auto& one) { return &*one == &element; })) element.ListIndex = -1;
    for (size_t i = 0; i < list.size(); ++i) list[i]->ListIndex = int(i);
  }

  // ---- Whole lists

  static void Add(auto& target, const auto& list) { target.insert(target.end(), std::begin(list), std::end(list)); }
  /// No numbers when there are no vectors.
  static glm::vec3 Average(const auto& vectors) {
    glm::vec3 sum(0);
    for (const glm::vec3& vector : vectors) sum += vector;
    return sum / float(std::size(vectors));
  }
  static std::string ToJoinedString(const auto& list, const auto& selector, std::string_view separator) {
    std::string text;
    bool isFirst = true;
    for (const auto& element : list) {
      if (!std::exchange(isFirst, false)) text += separator;
      text += ToText(selector(element));
    }
    return text;
  }

 private:
  template <class T>
  static bool Contains(const std::vector<T>& list, const T& element) {
    return std::find(list.begin(), list.end(), element) != list.end();
  }
};

}  // namespace game
