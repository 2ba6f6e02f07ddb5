#pragma once
#include <nlohmann/json_fwd.hpp>

#include "engine/pch.h"

namespace engine::reading {

using Json = nlohmann::ordered_json;

/// The way from a file's top to a value, kept on the stack while reading.
struct Place {
  const Place* parent = nullptr;
  std::string_view key;
  size_t index = 0;

  /// "children/0/Gun/speed"
  std::string Text() const;
};

/// Reads a text and knows in which line it is.
struct TextReader {
  using difference_type = std::ptrdiff_t;
  using value_type = char;
  using pointer = const char*;
  using reference = const char&;
  using iterator_category = std::input_iterator_tag;

  const char* at;
  int* line = nullptr;
  reference operator*() const { return *at; }
  TextReader& operator++() {
    if (line && *at == '\n') ++*line;
    ++at;
    return *this;
  }
  bool operator==(const TextReader& other) const { return at == other.at; }
};

/// What is wrong in one file. All of it is gathered, so that it can be mended in one go.
class Errors {
 public:
  /// `source` is the text of the file, for the lines.
  Errors(std::string file, const std::string& source) : _file(std::move(file)), _source(source) {}

  /// A message may begin with the place below that one: "rows/2: is too short".
  void Add(const Place& place, std::string_view message);
  /// What was thrown at this place. What is wrong in another file stands there, not here, and is told once.
  void Add(const Place& place, const std::exception& error);
  /// Also of those that were told before.
  size_t Count() const { return _count; }
  /// How many of them stand in other files.
  size_t CountElsewhere() const { return _countElsewhere; }
  /// Throws a BrokenAsset when there are any.
  void Throw() const;

 private:
  const std::string _file;
  const std::string& _source;
  std::vector<std::string> _messages;
  size_t _count = 0;
  size_t _countElsewhere = 0;
};

/// Adds the lines that the list does not have yet.
void AddNewLines(std::vector<std::string>& list, std::string_view lines);

/// A value for a message, cut when it is long.
std::string Shown(const Json& value);

}  // namespace engine::reading
