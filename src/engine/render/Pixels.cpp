/*
 * Loads pictures through SDL and writes and measures .png files by hand. Loading brings each
 * format to four bytes a pixel and multiplies the colours by their opacity, which is what lets
 * halving take a plain mean: clear pixels add no colour of their own. Writing assembles the chunks
 * of the file in memory with zlib and saves them in one go. Failures are thrown as runtime errors.
 */
#include "engine/render/Pixels.h"

#include <SDL2/SDL_image.h>
#include <zlib.h>

#include <fstream>

namespace engine {
namespace {

/// The size written in the file; drawings have one in their `width` and `height`.
SDL_Surface* Open(const std::filesystem::path& file, const glm::ivec2& size) {
  SDL_RWops* source = SDL_RWFromFile(file.c_str(), "rb");
  if (!source) return nullptr;
  // The 1 makes the loader close the source; the one for drawings leaves it open, so it is closed
  // by hand below.
  if (file.extension() != ".svg") return IMG_Load_RW(source, 1);
  SDL_Surface* drawn = IMG_LoadSizedSVG_RW(source, size.x, size.y);
  SDL_RWclose(source);
  return drawn;
}

// Highest byte first, as .png wants it: 258 becomes 0, 0, 1, 2.
void AddNumber(std::vector<uint8_t>& bytes, uint32_t number) {
  for (int shift = 24; shift >= 0; shift -= 8) bytes.push_back(uint8_t(number >> shift));
}

// The length counts the data alone, while the checksum covers the kind and the data but not the
// length. That is why `from` is taken after the length was added.
void AddChunk(std::vector<uint8_t>& png, std::string_view kind, std::span<const uint8_t> data) {
  AddNumber(png, uint32_t(data.size()));
  const size_t from = png.size();
  png.insert(png.end(), kind.begin(), kind.end());
  png.insert(png.end(), data.begin(), data.end());
  AddNumber(png, uint32_t(crc32(0, &png[from], uInt(png.size() - from))));
}

}  // namespace

Pixels Pixels::Read(const std::filesystem::path& file, const glm::ivec2& size) {
  [[maybe_unused]] static const int ready = IMG_Init(IMG_INIT_PNG);  // two threads must not do it at once
  const std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> loaded(Open(file, size), &SDL_FreeSurface);
  if (!loaded) throw std::runtime_error(fmt::format("cannot be drawn: {}", IMG_GetError()));
  const std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> plain(
      SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0), &SDL_FreeSurface);
  if (!plain) throw std::runtime_error(fmt::format("cannot be converted: {}", SDL_GetError()));

  Pixels pixels;
  const glm::ivec2 own(plain->w, plain->h);
  pixels.size = size == glm::ivec2(0) ? own : size;  // rounding may make a drawing one larger
  pixels.rgba.resize(size_t(pixels.size.x) * size_t(pixels.size.y) * 4);
  // Only what both sizes share is copied: an extra row or column is cut off, a lacking one stays
  // zero and so fully clear.
  for (int y = 0; y < std::min(own.y, pixels.size.y); ++y) {
    const auto* from = static_cast<const uint8_t*>(plain->pixels) + size_t(y) * size_t(plain->pitch);
    uint8_t* to = &pixels.rgba[size_t(y) * size_t(pixels.size.x) * 4];
    for (int x = 0; x < std::min(own.x, pixels.size.x); ++x, from += 4, to += 4) {
      const uint32_t alpha = from[3];
      // Adding 127 rounds to the nearest: a colour of 100 at opacity 127 is 49.8 and becomes 50.
      for (int i = 0; i < 3; ++i) to[i] = uint8_t((from[i] * alpha + 127) / 255);
      to[3] = uint8_t(alpha);
    }
  }
  return pixels;
}

Pixels Pixels::Halved() const {
  // Odd sizes round up, 5 becoming 3. The last column or row then has no neighbour, and `at` takes
  // it twice instead of reading past the edge.
  Pixels half{(size + 1) / 2, {}};
  half.rgba.reserve(size_t(half.size.x) * size_t(half.size.y) * 4);
  for (int y = 0; y < size.y; y += 2)
    for (int x = 0; x < size.x; x += 2)
      for (size_t i = 0; i < 4; ++i) {
        const auto at = [&](int column, int row) {
          return rgba[(size_t(std::min(row, size.y - 1)) * size_t(size.x) + size_t(std::min(column, size.x - 1))) * 4 +
                      i];
        };
        half.rgba.push_back(uint8_t((at(x, y) + at(x + 1, y) + at(x, y + 1) + at(x + 1, y + 1) + 2) / 4));
      }
  return half;
}

glm::ivec2 Pixels::SizeOfPng(const std::filesystem::path& file) {
  constexpr std::string_view kStart = "\x89PNG\r\n\x1a\n";
  std::array<char, 24> begin{};
  std::array<char, 8> end{};
  std::ifstream stream(file, std::ios::binary);
  stream.read(begin.data(), begin.size());
  stream.seekg(-std::streamoff(end.size()), std::ios::end);
  stream.read(end.data(), end.size());
  // One check is enough for all three reads, since a stream that failed once stays failed; a file
  // shorter than 24 bytes ends here too.
  if (!stream || !std::string_view(begin.data(), begin.size()).starts_with(kStart))
    throw std::runtime_error("is no .png");
  // A complete file closes with an empty chunk, whose last eight bytes are its kind and its
  // checksum.
  if (!std::string_view(end.data(), end.size()).starts_with("IEND")) throw std::runtime_error("is not complete");
  const auto number = [&](size_t at) {
    int result = 0;
    // Without the cast a byte above 127 could be negative and would set all the higher bits.
    for (size_t i = at; i < at + 4; ++i) result = result << 8 | uint8_t(begin[i]);
    return result;
  };
  // Eight bytes of signature, four of length and four of kind come before the width; the height
  // follows it.
  return {number(16), number(20)};
}

void Pixels::WritePng(const std::filesystem::path& file) const {
  // Each row as differences to the pixel before: even areas become zeros, which pack well at the quickest level.
  std::vector<uint8_t> rows;
  rows.reserve(size_t(size.y) * (size_t(size.x) * 3 + 1));
  for (int y = 0; y < size.y; ++y) {
    // Each row begins with its filter; 1 stands for differences to the left.
    rows.push_back(1);
    const uint8_t* row = &rgba[size_t(y) * size_t(size.x) * 4];
    // Differences wrap at 256: from 250 to 10 is stored as 16, and a reader gets 250 + 16 = 266,
    // which is 10 again.
    for (int x = 0; x < size.x; ++x)
      for (int i = 0; i < 3; ++i) rows.push_back(uint8_t(row[x * 4 + i] - (x > 0 ? row[x * 4 - 4 + i] : 0)));
  }
  // Room for the worst case; packing then sets `length` to the bytes really used.
  uLongf length = compressBound(uLong(rows.size()));
  std::vector<uint8_t> packed(length);
  compress2(packed.data(), &length, rows.data(), uLong(rows.size()), 1);
  packed.resize(length);

  std::vector<uint8_t> png{0x89, 'P', 'N', 'G', '\r', '\n', 0x1a, '\n'}, header;
  AddNumber(header, uint32_t(size.x));
  AddNumber(header, uint32_t(size.y));
  header.insert(header.end(), {8, 2, 0, 0, 0});  // 8 bits, red green blue
  AddChunk(png, "IHDR", header);
  AddChunk(png, "IDAT", packed);
  AddChunk(png, "IEND", {});
  std::ofstream stream(file, std::ios::binary);
  stream.write(reinterpret_cast<const char*>(png.data()), std::streamsize(png.size()));
  // Flushed here because the destructor of the stream would not report a failure.
  if (!stream.flush()) throw std::runtime_error(fmt::format("{} cannot be written", file.string()));
}

}  // namespace engine
