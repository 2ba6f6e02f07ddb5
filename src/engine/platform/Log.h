#pragma once
#include "engine/pch.h"

/// The program's log: the terminal, and a file that survives a crash. May be called from any thread.
namespace engine::log {

enum class Level { Info, Warning, Error };

void Write(Level level, std::string_view text);
void WriteFormatted(Level level, fmt::string_view text, fmt::format_args values);

template <class... A>
void Info(fmt::format_string<A...> text, A&&... values) {
  WriteFormatted(Level::Info, text, fmt::make_format_args(values...));
}
template <class... A>
void Warning(fmt::format_string<A...> text, A&&... values) {
  WriteFormatted(Level::Warning, text, fmt::make_format_args(values...));
}
template <class... A>
void Error(fmt::format_string<A...> text, A&&... values) {
  WriteFormatted(Level::Error, text, fmt::make_format_args(values...));
}

/// Sees every line before it is written: tests and developer screens.
using Listener = std::function<void(Level, std::string_view)>;
/// Returns the listener that was there before.
Listener Listen(Listener listener);

/// From now on lines also go to this file; each is on disk when the call returns, so a crash loses none.
void OpenFile(const std::filesystem::path& file);

}  // namespace engine::log
