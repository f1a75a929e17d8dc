#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Value.h"

namespace analytics {

// Logs that wait on the disk, in files named by their time. A file stays until the process needs it no more:
// whoever is killed in the meantime loses nothing, and the backend knows repeats.
class SpilledLogs {
 public:
  // Beyond that the oldest go: whoever never lets the game reach its backend wants his disk for other things.
  static constexpr size_t kMostFiles = 4000;

  explicit SpilledLogs(std::string folder) : folder_(std::move(folder)) {}

  // Looks for what earlier runs have left, once.
  void Find();
  bool HasUnread() const { return !reading_.empty() || !unread_.empty(); }
  // What is in the oldest unread file. None when it can't be had just now: then the next run may try.
  std::optional<std::string> ReadNext();
  // The process has its logs now.
  void NoteRead();

  // Writes everything that the process holds, in place of all files that were read before. When that fails,
  // core::Filesystem knows why.
  bool TryWrite(const engine::Value::List& logs, bool isToBeRead);
  // Everything that was read has been sent.
  void DeleteRead();
  void DeleteAll();

 private:
  std::string TakeOldest();
  std::string NewPath() const;

  std::string folder_;
  std::vector<std::string> unread_;  // the oldest first
  std::string reading_;              // until its logs are noted
  std::vector<std::string> read_;
  bool wasSearched_ = false;
};

}  // namespace analytics
