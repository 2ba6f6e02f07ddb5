/*
 * Keeps the register of classes and finds them by name or by base class. AddClass enters a class
 * under its short and its full name; FindClass and ClassesOf read the same map. The map holds
 * addresses and views of names, so a ClassInfo must live as long as classes are looked up.
 * NearestName works on whatever names it is given and serves the hints in messages.
 */
#include "engine/objects/Class.h"

namespace engine {
namespace {

std::map<std::string_view, const ClassInfo*>& ClassesByName() {
  // Made at the first call, since registrations run during static initialisation, whose order
  // between source files is not fixed; it is not deleted, so it also outlasts static destructors.
  static auto& classes = *new std::map<std::string_view, const ClassInfo*>;
  return classes;
}

std::string_view WithoutUnderscore(std::string_view name) { return name.substr(name.starts_with('_') ? 1 : 0); }

size_t EditDistance(std::string_view a, std::string_view b) {
  // row[j] counts the edits between the letters of a taken so far and the first j of b. One row is
  // enough, as diagonal keeps the value that was just overwritten.
  std::vector<size_t> row(b.size() + 1);
  for (size_t j = 0; j <= b.size(); ++j) row[j] = j;
  for (size_t i = 1; i <= a.size(); ++i) {
    size_t diagonal = row[0];
    row[0] = i;
    for (size_t j = 1; j <= b.size(); ++j) {
      const bool same =
          std::tolower(static_cast<unsigned char>(a[i - 1])) == std::tolower(static_cast<unsigned char>(b[j - 1]));
      const size_t next = std::min({row[j] + 1, row[j - 1] + 1, diagonal + (same ? 0 : 1)});
      diagonal = std::exchange(row[j], next);
    }
  }
  return row.back();
}

}  // namespace

ClassInfo describe::MakeClass(std::string_view name, std::string_view fullName, const ClassInfo& base,
                              std::span<const FieldInfo> fields, std::string_view file) {
  ClassInfo info{};
  // Without a colon the search gives npos, and npos + 1 is 0, so the whole name stays;
  // "Outer::Gun" becomes "Gun".
  info.name = name.substr(name.find_last_of(':') + 1);
  info.fullName = fullName.empty() ? info.name : fullName;
  info.base = &base;
  info.fields = fields;
  info.file = file;
  return info;
}

const ClassInfo& Object::StaticClass() {
  static const ClassInfo info = [] {
    ClassInfo object{};
    object.name = object.fullName = "Object";
    return object;
  }();
  return info;
}

bool IsField(std::string_view name, std::string_view written) {
  name = WithoutUnderscore(name);
  written = WithoutUnderscore(written);
  const auto small = [](char letter) { return letter >= 'A' && letter <= 'Z' ? char(letter + 32) : letter; };
  return name.size() == written.size() && !name.empty() && small(name[0]) == small(written[0]) &&
         name.substr(1) == written.substr(1);
}

const FieldInfo* ClassInfo::FindField(std::string_view field) const {
  // The class comes before its bases, so its own field wins over a base's field of the same name.
  for (const ClassInfo* info = this; info; info = info->base)
    for (const FieldInfo& own : info->fields)
      if (IsField(own.name, field)) return &own;
  return nullptr;
}

void ClassInfo::AddCastOffsets(int id) const { _castOffsets.resize(size_t(id) + 8, kUnknown); }

int ClassInfo::NextCastId() {
  static int last = 0;
  return last++;
}

const ClassInfo& AddClass(const ClassInfo& info) {
  auto& classes = ClassesByName();
  if (const auto [known, isNew] = classes.emplace(info.name, &info); !isNew) {
    fmt::print(stderr, "Two classes are called {}: in {} and {}. Rename one.\n", info.name, known->second->file,
               info.file);
    std::abort();
  }
  classes.emplace(info.fullName, &info);
  return info;
}

const ClassInfo* FindClass(std::string_view name) {
  const auto found = ClassesByName().find(name);
  return found == ClassesByName().end() ? nullptr : found->second;
}

std::vector<const ClassInfo*> ClassesOf(const ClassInfo& base) {
  std::vector<const ClassInfo*> result;
  // A class with a separate full name stands in the map twice; only the entry under its short name
  // counts.
  for (const auto& [name, info] : ClassesByName())
    if (name == info->name && info->IsA(base)) result.push_back(info);
  return result;
}

std::string_view NearestName(std::string_view wanted, std::span<const std::string_view> names) {
  std::string_view best;
  // A third of the letters may differ, or two in short names: for 12 letters least starts at 5, so
  // a distance of 4 still counts. On a tie the earlier name stays.
  size_t least = std::max<size_t>(2, wanted.size() / 3) + 1;
  for (std::string_view name : names) {
    if (!wanted.starts_with('_')) name = WithoutUnderscore(name);
    if (const size_t distance = EditDistance(wanted, name); distance < least) {
      least = distance;
      best = name;
    }
  }
  return best;
}

std::string DidYouMean(std::string_view wanted, const std::vector<std::string_view>& names) {
  const std::string_view nearest = NearestName(wanted, names);
  return nearest.empty() ? "" : fmt::format("; did you mean \"{}\"?", nearest);
}

}  // namespace engine
