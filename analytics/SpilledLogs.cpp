/*
 * Follows log files from being found or written, through reading, to their deletion. A path moves
 * from unread_ to reading_ and, once its logs are noted, to read_. Files in read_ go when a newer
 * write has succeeded or when the caller asks for it.
 */
#include "analytics/SpilledLogs.h"

#include <utility>

#include "core/DateTimes.h"
#include "core/Filesystem.h"

namespace analytics {

using core::Filesystem;

namespace {

// What stays, the next run finds again, and the backend has its logs already.
void Delete(const std::vector<std::string>& paths) {
  for (const std::string& path : paths) Filesystem::TryDeletePath(path);
}

}  // namespace

void SpilledLogs::Find() {
  if (std::exchange(wasSearched_, true)) return;
  unread_ = Filesystem::GetFiles(folder_);
  // A search that failed doesn't count, so the next Find() tries again.
  wasSearched_ = Filesystem::GetLastIOResult() == core::IOResult::Success;
}

std::optional<std::string> SpilledLogs::ReadNext() {
  // Needs HasUnread(), since TakeOldest() takes the front of the list. A file that was read but
  // not noted is read again.
  if (reading_.empty()) reading_ = TakeOldest();
  auto text = Filesystem::TryReadText(reading_);
  if (!text) reading_.clear();
  return text;
}

void SpilledLogs::NoteRead() {
  read_.push_back(std::exchange(reading_, {}));
}

bool SpilledLogs::TryWrite(const engine::Value::List& logs, bool isToBeRead) {
  const std::string path = NewPath();
  if (!Filesystem::TryWriteJson(path, logs, false)) return false;
  // The old files may go only now that their replacement is on the disk.
  DeleteRead();
  (isToBeRead ? unread_ : read_).push_back(path);
  if (unread_.size() > kMostFiles) Delete({TakeOldest()});
  return true;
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
  // When the name is taken, the next number is tried: 1000 becomes 1001.
  auto time = static_cast<int64_t>(core::DateTimes::NowUnixMillis());
  std::string path;
  do {
    path = folder_ + "/" + std::to_string(time++);
  } while (Filesystem::PathExists(path));
  return path;
}

}  // namespace analytics
