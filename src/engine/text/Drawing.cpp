/*
 * Walks once through the text of an SVG drawing and collects its size, softness and border,
 * refusing elements, attributes and colours that are not on its lists. Read moves _at from tag to
 * tag, Open and Close keep the stack of open elements, and Check looks at one attribute at a time.
 * References to gradients are gathered with their lines and compared with the ids only at the end,
 * as a gradient may stand behind the shape that uses it. The first mistake ends the reading with
 * an exception.
 */
#include "engine/text/Drawing.h"

#include <charconv>
#include <set>

#include "engine/objects/Class.h"

namespace engine {
namespace {

using Names = std::span<const std::string_view>;

constexpr std::string_view kElements[] = {
    "svg",     "g",    "defs",    "title",    "path",           "rect",           "circle",
    "ellipse", "line", "polygon", "polyline", "linearGradient", "radialGradient", "stop"};
// Of every element, whether it can use them or not.
constexpr std::string_view kAttributes[] = {
    "id", "transform", "display", "opacity", "fill", "fill-opacity", "fill-rule", "stroke", "stroke-opacity",
    "stroke-width", "stroke-linecap", "stroke-linejoin", "stroke-miterlimit", "stroke-dasharray", "stroke-dashoffset",
    // Geometry
    "d", "points", "x", "y", "width", "height", "cx", "cy", "r", "rx", "ry", "x1", "y1", "x2", "y2",
    // Gradients
    "fx", "fy", "gradientUnits", "gradientTransform", "spreadMethod", "href", "xlink:href", "offset", "stop-color",
    "stop-opacity",
    // The whole
    "xmlns", "xmlns:xlink", "viewBox", "data-border", "data-soft"};
constexpr std::string_view kColors[] = {"fill", "stroke", "stop-color"};
constexpr std::string_view kPlaces[] = {"x1", "y1", "x2", "y2", "cx", "cy", "r", "fx", "fy"};
constexpr int kLargest = 2000;  // pixels; no more fits on a canvas

bool Has(Names names, std::string_view name) { return std::find(names.begin(), names.end(), name) != names.end(); }

// Serves one text. _open and _unclearPlace are views into that text, so it has to outlive the
// reader.
class Reader {
 public:
  explicit Reader(std::string_view text) : _text(text) {}

  Drawing Read() {
    while (SkipTo('<')) {
      // The plain "<" would match the other three as well, so it comes last. A doctype falls
      // through to Open and fails there as an unknown element.
      if (Take("<!--"))
        SkipBehind("-->");
      else if (Take("<?"))
        SkipBehind("?>");
      else if (Take("</"))
        Close(Name());
      else if (Take("<"))
        Open(Name());
    }
    if (!_open.empty()) Fail(fmt::format("<{}> is never closed", _open.back()));
    // Length gives at least 1, so a 0 here means that the attribute never came.
    if (_drawing.size.x <= 0 || _drawing.size.y <= 0) Fail("<svg> needs a width and a height in pixels");
    for (const auto& [id, line] : _used)
      if (!_gradients.contains(id)) Fail(line, fmt::format("there is no gradient \"{}\"", id));
    return _drawing;
  }

 private:
  [[noreturn]] void Fail(std::string_view why) const { Fail(Line(), why); }
  [[noreturn]] static void Fail(size_t line, std::string_view why) {
    throw std::runtime_error(fmt::format("{}: {}", line, why));
  }
  size_t Line() const { return size_t(1 + std::count(_text.begin(), _text.begin() + ptrdiff_t(_at), '\n')); }

  bool SkipTo(char letter) {
    // Without a match, find gives npos; min makes it the end of the text, so that _at stays a
    // valid position.
    _at = std::min(_text.find(letter, _at), _text.size());
    return _at < _text.size();
  }
  void SkipBehind(std::string_view end) {
    const size_t found = _text.find(end, _at);
    if (found == _text.npos) Fail(fmt::format("\"{}\" is missing", end));
    _at = found + end.size();
  }
  bool Take(std::string_view start) {
    if (!_text.substr(_at).starts_with(start)) return false;
    _at += start.size();
    return true;
  }
  void SkipSpaces() { _at = std::min(_text.find_first_not_of(" \t\r\n", _at), _text.size()); }
  std::string_view Name() {
    const size_t from = _at;
    _at = std::min(_text.find_first_of(" \t\r\n=/>", _at), _text.size());
    return _text.substr(from, _at - from);
  }

  void Open(std::string_view element) {
    Expect(kElements, element, "the element");
    _open.push_back(element);
    // Both hold for one tag: units left over from an earlier gradient would excuse a plain number
    // in this one.
    _hasUnits = false;
    _unclearPlace = {};
    while (true) {
      SkipSpaces();
      if (Take("/>")) {
        // Only at the end of the tag are all attributes known, as gradientUnits may stand behind
        // x1. An element that closes itself leaves the stack here, since no end tag follows.
        CheckGradient();
        _open.pop_back();
        return;
      }
      if (Take(">")) return CheckGradient();
      const std::string_view attribute = Name();
      SkipSpaces();
      if (attribute.empty() || !Take("=")) Fail(fmt::format("<{}> is written wrongly", element));
      SkipSpaces();
      // Either quote will do, and the value runs to the next one of the same kind, so ">" or the
      // other quote may stand inside. At the end of the text the '\0' makes the test below fail.
      const char quote = _at < _text.size() ? _text[_at++] : '\0';
      const size_t from = _at;
      if ((quote != '"' && quote != '\'') || !SkipTo(quote))
        Fail(fmt::format("the value of \"{}\" needs quotes", attribute));
      Check(element, attribute, _text.substr(from, _at - from));
      ++_at;
    }
  }

  void Close(std::string_view element) {
    if (_open.empty()) Fail(fmt::format("</{}> closes nothing that is open", element));
    if (_open.back() != element) Fail(fmt::format("</{}> comes before </{}>", element, _open.back()));
    _open.pop_back();
    SkipBehind(">");
  }

  void Expect(Names known, std::string_view name, std::string_view what) const {
    if (Has(known, name)) return;
    Fail(fmt::format("{} \"{}\" is not drawn{}", what, name, DidYouMean(name, {known.begin(), known.end()})));
  }

  void Check(std::string_view element, std::string_view attribute, std::string_view value) {
    Expect(kAttributes, attribute, "the attribute");
    if (Has(kColors, attribute)) CheckColor(attribute, value);
    if (element == "g" && attribute == "opacity")
      Fail("opacity of a <g> counts for each shape in it: give it to the shapes");
    if (element == "svg") ReadRoot(attribute, value);
    // Ids of shapes are not collected, so a fill that refers to one fails at the end of Read.
    if (!element.ends_with("Gradient")) return;
    if (attribute == "id") _gradients.emplace(value);
    // Takes href and xlink:href alike. try_emplace keeps the line of the first use when more
    // follow.
    if (attribute.ends_with("href") && value.starts_with('#')) _used.try_emplace(std::string(value.substr(1)), Line());
    if (attribute == "gradientUnits") _hasUnits = value == "userSpaceOnUse";
    // "0.5" is unclear and "50%" is not. Whether it matters is decided in CheckGradient, once the
    // units are known.
    if (Has(kPlaces, attribute) && !value.ends_with('%')) _unclearPlace = attribute;
  }
  void CheckGradient() {
    if (!_unclearPlace.empty() && !_hasUnits)
      Fail(
          fmt::format("\"{}\" of a gradient needs a percentage, or else the shape has one flat colour", _unclearPlace));
  }

  void CheckColor(std::string_view attribute, std::string_view value) {
    if (value == "none") return;
    if (value.starts_with("url(#") && value.ends_with(')')) {
      // Drops the five characters in front and the bracket behind: "url(#sky)" has 9, so the 3
      // from index 5 on give "sky".
      _used.try_emplace(std::string(value.substr(5, value.size() - 6)), Line());
      return;
    }
    // With the "#" these are 4 characters for #rgb or 7 for #rrggbb; the search for other letters
    // starts behind the "#".
    const bool isHex = value.starts_with('#') && (value.size() == 4 || value.size() == 7) &&
                       value.find_first_not_of("0123456789abcdefABCDEF", 1) == value.npos;
    if (!isHex) Fail(fmt::format("\"{}\" is \"{}\", which becomes gray: write #rrggbb", attribute, value));
  }

  void ReadRoot(std::string_view attribute, std::string_view value) {
    if (attribute == "width") _drawing.size.x = Length(attribute, value);
    if (attribute == "height") _drawing.size.y = Length(attribute, value);
    if (attribute == "data-soft") _drawing.isSoft = value == "true";
    if (attribute == "data-border") {
      const auto border = Numbers<4>(attribute, value);
      _drawing.border = {border[0], border[1], border[2], border[3]};
    }
  }
  int Length(std::string_view attribute, std::string_view value) const {
    const float pixels = Numbers<1>(attribute, value)[0];
    // Checked before the cast, which cuts off the fraction: 100.7 becomes 100, while 2000.5 is
    // refused.
    if (pixels < 1 || pixels > kLargest) Fail(fmt::format("\"{}\" is from 1 to {} pixels", attribute, kLargest));
    return int(pixels);
  }
  // Reads exactly N numbers, with spaces allowed before each. A unit, a comma or a space behind
  // the last one leaves a rest and fails: "12px" stops at the "p".
  template <size_t N>
  std::array<float, N> Numbers(std::string_view attribute, std::string_view value) const {
    std::array<float, N> numbers{};
    const char *at = value.data(), *const end = at + value.size();
    for (float& number : numbers) {
      while (at < end && *at == ' ') ++at;
      const auto [next, error] = std::from_chars(at, end, number);
      // from_chars also reads "inf" and "nan", which are no lengths.
      if (error != std::errc() || !std::isfinite(number))
        Fail(fmt::format("\"{}\" needs {} plain number(s)", attribute, N));
      at = next;
    }
    if (at != end) Fail(fmt::format("\"{}\" needs {} plain number(s)", attribute, N));
    return numbers;
  }

  std::string_view _text;
  size_t _at = 0;
  Drawing _drawing;
  std::vector<std::string_view> _open;
  std::set<std::string, std::less<>> _gradients;
  std::map<std::string, size_t> _used;  // gradients, by the line that first does
  bool _hasUnits = false;               // of the gradient being read
  std::string_view _unclearPlace;
};

}  // namespace

Drawing Drawing::Read(std::string_view text) { return Reader(text).Read(); }

}  // namespace engine
