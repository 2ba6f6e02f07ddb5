#include "engine/assets/reading/Errors.h"

#include <nlohmann/json.hpp>

#include "engine/assets/Assets.h"

namespace engine::reading {
namespace {

/// Finds the line of a place by walking the text again; only errors pay for it.
class LineFinder : public nlohmann::json_sax<Json> {
 public:
  static int Find(const std::string& text, std::string_view wanted) {
    LineFinder finder{wanted};
    const TextReader begin{text.data(), &finder._line}, end{text.data() + text.size()};
    Json::sax_parse(begin, end, &finder, Json::input_format_t::json, true, true);
    return finder._found;
  }

  bool null() override { return Value(); }
  bool boolean(bool) override { return Value(); }
  bool number_integer(number_integer_t) override { return Value(); }
  bool number_unsigned(number_unsigned_t) override { return Value(); }
  bool number_float(number_float_t, const string_t&) override { return Value(); }
  bool string(string_t&) override { return Value(); }
  bool binary(binary_t&) override { return Value(); }
  bool start_object(std::size_t) override { return Value() && Enter(false); }
  bool start_array(std::size_t) override { return Value() && Enter(true); }
  bool key(string_t& key) override {
    _levels.back().name = key;
    return true;
  }
  bool end_object() override { return Leave(); }
  bool end_array() override { return Leave(); }
  bool parse_error(std::size_t, const std::string&, const nlohmann::detail::exception&) override { return false; }

 private:
  struct Level {
    bool list;
    size_t index;
    std::string name;
  };

  explicit LineFinder(std::string_view wanted) : _wanted(wanted) {}
  bool Value() {
    if (!_levels.empty() && _levels.back().list) _levels.back().name = std::to_string(_levels.back().index++);
    std::string here;
    for (const Level& level : _levels) here += (here.empty() ? "" : "/") + level.name;
    if (here == _wanted) _found = _line;
    return _found == 0;
  }
  bool Enter(bool list) {
    _levels.push_back({list, 0, {}});
    return true;
  }
  bool Leave() {
    _levels.pop_back();
    return true;
  }

  std::string_view _wanted;
  std::vector<Level> _levels;
  int _line = 1;
  int _found = 0;
};

}  // namespace

std::string Place::Text() const {
  if (!parent) return "";
  std::string text = parent->Text();
  if (!text.empty()) text += '/';
  return text + (key.data() ? std::string(key) : std::to_string(index));
}

void Errors::Add(const Place& place, std::string_view message) {
  ++_count;
  std::string text = place.Text();
  int line = 0;
  if (const size_t colon = message.find(": "); colon != message.npos) {
    const std::string below = text + (text.empty() ? "" : "/") + std::string(message.substr(0, colon));
    line = LineFinder::Find(_source, below);
    if (line > 0) {
      text = below;
      message.remove_prefix(colon + 2);
    }
  }
  if (line == 0) line = std::max(1, LineFinder::Find(_source, text));
  _messages.push_back(fmt::format("{}:{}: {}{}{}", _file, line, text, text.empty() ? "" : ": ", message));
}

void Errors::Add(const Place& place, const std::exception& error) {
  if (!dynamic_cast<const BrokenAsset*>(&error)) return Add(place, error.what());
  ++_count;
  ++_countElsewhere;
  AddNewLines(_messages, error.what());
}

void Errors::Throw() const {
  if (!_messages.empty()) throw BrokenAsset(fmt::format("{}", fmt::join(_messages, "\n")));
}

void AddNewLines(std::vector<std::string>& list, std::string_view lines) {
  while (!lines.empty()) {
    const std::string_view one = lines.substr(0, lines.find('\n'));
    if (std::find(list.begin(), list.end(), one) == list.end()) list.emplace_back(one);
    lines.remove_prefix(std::min(one.size() + 1, lines.size()));
  }
}

std::string Shown(const Json& value) {
  std::string text = value.dump();
  if (text.size() <= 40) return text;
  size_t end = 37;
  while ((text[end] & 0xC0) == 0x80) --end;  // not inside of a letter
  return text.substr(0, end) + "...";
}

}  // namespace engine::reading
