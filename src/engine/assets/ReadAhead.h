#pragma once
#include <thread>

#include "engine/pch.h"

namespace engine {

/// Has the system fetch all files of these folders into its memory, so that reading them one by one later waits for no
/// disk. Ends early with its thread.
std::jthread ReadAhead(std::vector<std::filesystem::path> folders);

}  // namespace engine
