/*
 * Runs queued work on two separate pools, so that urgent work does not wait behind the usual. A
 * pool is made for its first job, and anew after Finish, which blocks until the queues are worked
 * off and the threads have ended.
 */
#include "engine/loop/Workers.h"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace engine {
namespace {

class Pool {
 public:
  explicit Pool(size_t threads) : _count(threads) {}
  ~Pool() {
    {
      std::lock_guard lock(_mutex);
      // Set under the lock, so a thread that has just found nothing to do cannot miss the wake-up.
      _ending = true;
    }
    _wake.notify_all();
  }
  void Add(std::function<void()> work) {
    {
      std::lock_guard lock(_mutex);
      _work.push_back(std::move(work));
    }
    while (_threads.size() < _count) _threads.emplace_back([this] { Run(); });
    _wake.notify_one();
  }

 private:
  void Run() {
    while (true) {
      std::function<void()> work;
      {
        std::unique_lock lock(_mutex);
        _wake.wait(lock, [this] { return _ending || !_work.empty(); });
        // Ending counts only once the queue is empty, so work already handed in still gets done.
        if (_work.empty()) return;
        work = std::move(_work.front());
        _work.pop_front();
      }
      // Runs outside the lock, so others can add and take work meanwhile. An error that leaves it
      // ends the program, so work has to catch its own.
      work();
    }
  }

  const size_t _count;
  std::mutex _mutex;
  std::condition_variable _wake;
  std::deque<std::function<void()>> _work;
  bool _ending = false;
  std::vector<std::jthread> _threads;  // last: they end before what they use
};

struct Pools {
  std::unique_ptr<Pool> usual, soon;
};

Pools& The() {
  static Pools pools;
  return pools;
}

std::atomic<bool> finishing = false;

void RunIn(std::unique_ptr<Pool>& pool, size_t threads, std::function<void()> work) {
  if (!pool) pool = std::make_unique<Pool>(threads);
  pool->Add(std::move(work));
}

}  // namespace

void Workers::Run(std::function<void()> work) { RunIn(The().usual, 2, std::move(work)); }
void Workers::RunSoon(std::function<void()> work) { RunIn(The().soon, 1, std::move(work)); }
void Workers::Finish() {
  finishing = true;
  The() = {};
  finishing = false;
}
bool Workers::AreFinishing() { return finishing; }

}  // namespace engine
