#include "analytics/SpilledLogs.h"

#include <algorithm>

#include "core/DateTimes.h"
#include "engine/base/Files.h"

namespace analytics {

using engine::Files;

namespace {

void Delete(const std::vector<std::string>& paths) {
  for (const std::string& path : paths) {
    try {
      Files::Delete(path);
    } catch (const engine::FileError&) {
      // The next run finds it again, and the backend has its logs already.
    }
  }
}

}  // namespace

void SpilledLogs::Find() {
  if (std::exchange(wasSearched_, true)) return;
  try {
    unread_ = Files::List(folder_);
  } catch (const engine::FileError&) {
    wasSearched_ = false;
  }
}

std::optional<std::string> SpilledLogs::ReadNext() {
  if (reading_.empty()) reading_ = TakeOldest();
  try {
    return Files::ReadText(reading_);
  } catch (const engine::FileError&) {
    reading_.clear();
    return std::nullopt;
  }
}

void SpilledLogs::NoteRead() {
  read_.push_back(std::exchange(reading_, {}));
}

void SpilledLogs::Write(const std::string& json, bool isToBeRead) {
  const std::string path = NewPath();
  Files::WriteSoon(path, json);
  DeleteRead();
  (isToBeRead ? unread_ : read_).push_back(path);
  if (unread_.size() > kMostFiles) Delete({TakeOldest()});
}

void SpilledLogs::DeleteRead() {
  Delete(std::exchange(read_, {}));
}

void SpilledLogs::DeleteAll() {
  Find();
  Delete(std::exchange(unread_, {}));
  if (!reading_.empty()) Delete({std::exchange(reading_, {})});
  DeleteRead();
}

std::string SpilledLogs::TakeOldest() {
  std::string path = std::move(unread_.front());
  unread_.erase(unread_.begin());
  return path;
}

std::string SpilledLogs::NewPath() const {
  auto time = static_cast<int64_t>(core::DateTimes::NowUnixMillis());
  std::string path;
  do {
    path = folder_ + "/" + std::to_string(time++);
  } while (Files::Exists(path));
  return path;
}

}  // namespace analytics
