#include "engine/platform/script/Script.h"

#include "engine/platform/SafeFile.h"

namespace engine {
namespace {

/// Words between spaces; one in quotes may hold spaces, and \" for a quote.
std::vector<std::string> SplitWords(std::string_view line) {
  std::vector<std::string> words;
  for (size_t at = 0; at < line.size();) {
    if (std::isspace(static_cast<unsigned char>(line[at]))) {
      ++at;
      continue;
    }
    if (line[at] == '#') break;
    std::string& word = words.emplace_back();
    const bool isQuoted = line[at] == '"';
    if (isQuoted) ++at;
    while (at < line.size() && (isQuoted ? line[at] != '"' : !std::isspace(static_cast<unsigned char>(line[at])))) {
      if (isQuoted && line[at] == '\\' && at + 1 < line.size()) ++at;
      word += line[at++];
    }
    if (isQuoted && at++ >= line.size()) throw std::invalid_argument("a quote is not closed");
  }
  return words;
}

}  // namespace

Script::Script(const std::filesystem::path& file, const ScriptHooks& hooks)
    : _name(file.string()), _shootFailure(MakeStep(std::vector<std::string>{"shot", "failed.png"}, hooks)) {
  std::optional<std::string> content;
  try {
    content = SafeFile::Read(file);
  } catch (const std::exception& error) {
    throw ScriptError(error.what());
  }
  if (!content) throw ScriptError(fmt::format("there is no script {}", _name));
  Line line{};
  std::string ending;
  for (std::string_view rest = *content; !rest.empty();) {
    line.text = rest.substr(0, rest.find('\n'));
    rest.remove_prefix(std::min(line.text.size() + 1, rest.size()));
    ++line.number;
    try {
      const std::vector<std::string> words = SplitWords(line.text);
      if (words.empty()) continue;
      if (!ending.empty()) throw std::invalid_argument(fmt::format("nothing can follow \"{}\"", ending));
      line.step = MakeStep(words, hooks);
      if (EndsProgram(words[0])) ending = words[0];
    } catch (const std::invalid_argument& error) {
      Fail(line, error.what());
    }
    _steps.push_back(line);
  }
}

void Script::Advance() {
  while (!IsDone()) {
    Line& line = _steps[_next];
    try {
      if (!line.step()) return;
      ++_next;
    } catch (const std::exception& error) {
      if (std::exchange(_isFailing, true)) Fail(line, error.what());
      line.step = [why = std::string(error.what()), shoot = _shootFailure] {
        if (shoot()) throw std::runtime_error(why);
        return false;
      };
    }
  }
}

std::string Script::Moment() const {
  return IsDone() ? "the end" : fmt::format("{}: {}", _steps[_next].number, _steps[_next].text);
}

void Script::Fail(const Line& line, std::string_view why) const {
  throw ScriptError(fmt::format("{}:{}: {}: {}", _name, line.number, line.text, why));
}

}  // namespace engine
