#pragma once
#include <cstddef>

/// Heap allocations of this thread since it began; the difference over a steady frame has to be 0.
size_t AllocationCount();
