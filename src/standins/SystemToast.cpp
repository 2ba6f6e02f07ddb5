#include "standins/SystemToast.h"

namespace game {
namespace {

std::string shown;

}  // namespace

void SystemToast::Show(const std::string& text) { shown = text; }
const std::string& SystemToast::Text() { return shown; }

}  // namespace game
