#include "engine/Modules.h"
#include "engine/loop/Workers.h"
#include "engine/objects/Object.h"
#include "tests/Fixture.h"

int main(int argc, char** argv) {
  testing::InitGoogleTest(&argc, argv);
  engine::modules::Start();
  ChooseEmptyFolder();
  const int result = RUN_ALL_TESTS();
  engine::Workers::Finish();
  std::filesystem::remove_all(TestFolder());
  if (result != 0) return result;  // what a failure has left behind would hide it
  const auto living = engine::Object::Living();
  for (const auto& [name, count] : living) fmt::print(stderr, "Still alive at the end: {} {}\n", count, name);
  return living.empty() ? 0 : 1;
}
