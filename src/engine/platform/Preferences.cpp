#include "engine/platform/Preferences.h"

#include "engine/maths/Number.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Log.h"
#include "engine/platform/SafeFile.h"

// A line for each entry: type, name and value with a tab between them.
namespace engine {
namespace {

constexpr std::string_view kTypes[] = {"int", "float", "text"};

std::string Escaped(std::string_view text) {
  std::string result;
  for (const char letter : text) {
    if (letter == '\\')
      result += "\\\\";
    else if (letter == '\n')
      result += "\\n";
    else if (letter == '\t')
      result += "\\t";
    else
      result += letter;
  }
  return result;
}

std::string Unescaped(std::string_view text) {
  std::string result;
  for (size_t i = 0; i < text.size(); ++i) {
    if (text[i] != '\\' || i + 1 == text.size()) {
      result += text[i];
      continue;
    }
    const char letter = text[++i];
    result += letter == 'n' ? '\n' : letter == 't' ? '\t' : letter;
  }
  return result;
}

std::optional<Preferences::Value> ReadValue(std::string_view type, std::string_view text) {
  if (type == kTypes[0]) return ToNumber<int32_t>(text);
  if (type == kTypes[1]) return ToNumber<float>(text);
  if (type == kTypes[2]) return Unescaped(text);
  return {};
}

}  // namespace

Preferences& Preferences::OfGame() {
  static Preferences& preferences = *new Preferences("preferences");
  return preferences;
}

std::filesystem::path Preferences::File() const { return Folders::Settings() / _name; }

Preferences::Content& Preferences::Entries() {
  if (std::exchange(_isRead, true)) return _entries;
  std::string content;
  try {
    content = SafeFile::Read(File()).value_or("");
  } catch (const std::exception& error) {
    log::Error("Preferences start anew, since they cannot be read: {}", error.what());
    SafeFile::KeepDamaged(File());
  }
  int number = 0;
  bool isDamaged = false;
  for (std::string_view rest = content; !rest.empty();) {
    const std::string_view line = rest.substr(0, rest.find('\n'));
    rest.remove_prefix(std::min(line.size() + 1, rest.size()));
    ++number;
    const size_t first = line.find('\t'), second = first == line.npos ? line.npos : line.find('\t', first + 1);
    const auto value = second == line.npos ? std::nullopt : ReadValue(line.substr(0, first), line.substr(second + 1));
    if (value) {
      _entries[Unescaped(line.substr(first + 1, second - first - 1))] = *value;
      continue;
    }
    log::Error("{}:{}: this preference is damaged and left out", File().string(), number);
    isDamaged = true;
  }
  if (isDamaged) {
    SafeFile::KeepDamaged(File());
    _hasChanged = true;  // the sound entries need a file again
    Save();
  }
  return _entries;
}

bool Preferences::Has(const std::string& key) { return Entries().contains(key); }

void Preferences::Set(const std::string& key, Value value) {
  const auto [entry, isNew] = Entries().try_emplace(key, value);
  if (!isNew && entry->second == value) return;
  entry->second = std::move(value);
  _hasChanged = true;
}

void Preferences::Delete(const std::string& key) { _hasChanged |= Entries().erase(key) > 0; }

void Preferences::DeleteAll() {
  _hasChanged |= !Entries().empty();
  _entries.clear();
}

void Preferences::SetAll(Content content) {
  _hasChanged |= Entries() != content;
  _entries = std::move(content);
}

void Preferences::Save() {
  if (!_hasChanged) return;
  std::string content;
  for (const auto& [key, value] : _entries) {
    content += fmt::format("{}\t{}\t", kTypes[value.index()], Escaped(key));
    std::visit(
        [&](const auto& plain) {
          if constexpr (std::is_same_v<std::decay_t<decltype(plain)>, std::string>)
            content += Escaped(plain);
          else
            content += fmt::format("{}", plain);
        },
        value);
    content += '\n';
  }
  try {
    SafeFile::Write(File(), content);
    _hasChanged = false;
  } catch (const std::exception& error) {
    log::Error("Preferences are not saved: {}", error.what());
  }
}

}  // namespace engine
