#include "engine/platform/FixedDate.h"

#include <fcntl.h>
#include <unistd.h>

#include "engine/platform/Folders.h"
#include "engine/platform/SafeFile.h"

namespace engine {
namespace {

constexpr int64_t kFirstDay = 1'780'308'000'000'000;  // 2026-06-01 10:00 UTC
constexpr int64_t kLastDay = kFirstDay * 2;           // later ones were never played: the file is damaged

}  // namespace

FixedDate::FixedDate() : _start(kFirstDay) {
  _file = SafeFile::Open(Folders::Data() / "fixed-date", O_RDWR);
  int64_t kept = 0;
  if (_file >= 0 && ::pread(_file, &kept, sizeof kept, 0) == sizeof kept)
    _start = kept < kLastDay ? std::max(kept, kFirstDay) : kFirstDay;
}

FixedDate::~FixedDate() {
  if (_file >= 0) ::close(_file);
}

void FixedDate::Keep(int64_t now) const {
  if (_file >= 0 && ::pwrite(_file, &now, sizeof now, 0) < 0) return;  // a full disk: the next start repeats some time
}

}  // namespace engine
