#include <gtest/gtest.h>

#include "engine/Modules.h"

int main(int argc, char** argv) {
  testing::InitGoogleTest(&argc, argv);
  engine::modules::Start();
  return RUN_ALL_TESTS();
}
