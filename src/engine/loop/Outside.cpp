/*
 * Lets coroutines wait on the real clock: Seconds stores a due time with a signal, and Advance
 * sets and drops those that are due.
 */
#include "engine/loop/Outside.h"

#include "engine/loop/Time.h"

namespace engine {
namespace {

struct Moment {
  double time;
  Signal signal;
};

std::vector<Moment>& Coming() {
  static auto& moments = *new std::vector<Moment>;
  return moments;
}

}  // namespace

Task<> Outside::Seconds(double seconds) {
  const Signal passed;
  Coming().push_back({Time::Real() + seconds, passed});
  co_await passed;
}

void Outside::Advance() {
  std::erase_if(Coming(), [](const Moment& moment) {
    if (moment.time > Time::Real()) return false;
    moment.signal.Set();
    return true;
  });
}

void Outside::AdvancePaused() {
  Advance();
  // In a pause Frame::Run does not reach Tasks::Advance, which would otherwise resume them.
  tasks::RunReady();
}

}  // namespace engine
