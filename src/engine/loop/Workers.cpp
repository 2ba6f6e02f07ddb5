#include "engine/loop/Workers.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace engine {
namespace {

class Pool {
 public:
  ~Pool() {
    {
      std::lock_guard lock(_mutex);
      _ending = true;
    }
    _wake.notify_all();
  }
  void Add(std::function<void()> work) {
    {
      std::lock_guard lock(_mutex);
      _work.push_back(std::move(work));
    }
    while (_threads.size() < 2) _threads.emplace_back([this] { Run(); });
    _wake.notify_one();
  }

 private:
  void Run() {
    while (true) {
      std::function<void()> work;
      {
        std::unique_lock lock(_mutex);
        _wake.wait(lock, [this] { return _ending || !_work.empty(); });
        if (_work.empty()) return;
        work = std::move(_work.front());
        _work.pop_front();
      }
      work();
    }
  }

  std::mutex _mutex;
  std::condition_variable _wake;
  std::deque<std::function<void()>> _work;
  bool _ending = false;
  std::vector<std::jthread> _threads;  // last: they end before what they use
};

std::unique_ptr<Pool>& ThePool() {
  static std::unique_ptr<Pool> pool;
  return pool;
}

}  // namespace

void Workers::Run(std::function<void()> work) {
  if (!ThePool()) ThePool() = std::make_unique<Pool>();
  ThePool()->Add(std::move(work));
}
void Workers::Finish() { ThePool().reset(); }

}  // namespace engine
