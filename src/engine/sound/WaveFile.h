#pragma once
#include "engine/pch.h"

namespace engine {

/// Writes stereo sound, left and right in turn, as a .wav file.
void WriteWave(const std::filesystem::path& file, std::span<const int16_t> samples);
void WriteWave(const std::filesystem::path& file, std::span<const float> samples);

}  // namespace engine
