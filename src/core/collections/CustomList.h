#pragma once
#include "core/Engine.h"

namespace game {

/// A growing list that lends out its whole memory, unused places included, which hold zeros. From `BigCapacity` on it
/// grows in small steps instead of doubling.
template <class T>
class CustomList {
 public:
  static constexpr int DefaultCapacity = 4;

  explicit CustomList(int capacity = 0, int bigCapacity = 10'000) : BigCapacity(bigCapacity) { SetCapacity(capacity); }

  const int BigCapacity;
  /// All of the memory: `Capacity` places, of which `Count` are in use.
  std::span<T> Items() { return _items; }
  std::span<const T> Items() const { return _items; }
  int Count() const { return _size; }
  int Capacity() const { return int(_items.size()); }
  /// Never below what is in use.
  void SetCapacity(int value) { _items.resize(size_t(std::max(value, _size))); }

  T& operator[](int index) { return _items[Checked(index)]; }
  const T& operator[](int index) const { return _items[Checked(index)]; }

  void Add(const T& item) {
    const T added = item;  // may lie in this list
    EnsureCapacity(_size + 1);
    _items[size_t(_size++)] = added;
  }
  void EnsureCapacity(int min) {
    if (Capacity() >= min) return;
    const int grown = Capacity() == 0            ? DefaultCapacity
                      : Capacity() < BigCapacity ? Capacity() * 2
                                                 : Capacity() + DefaultCapacity;
    SetCapacity(std::max(grown, min));
  }
  /// Keeps the memory.
  void Clear() {
    std::fill_n(_items.begin(), _size, T{});
    _size = 0;
  }

 private:
  size_t Checked(int index) const {
    if (index < 0 || index >= _size) throw std::out_of_range("Out of range in CustomList");
    return size_t(index);
  }

  std::vector<T> _items;
  int _size = 0;
};

}  // namespace game
