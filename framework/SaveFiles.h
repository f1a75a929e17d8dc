#pragma once

#include <condition_variable>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <thread>
#include <vector>

#include "framework/SaveData.h"

namespace framework {

// The files of the save store. They are written on a thread of their own, so that the game doesn't wait for
// the disk, and each ends with a digest that tells the next start whether it is still as it was written.
class SaveFiles {
 public:
  SaveFiles();
  // All that still waits is written first.
  ~SaveFiles();
  SaveFiles(const SaveFiles&) = delete;
  SaveFiles& operator=(const SaveFiles&) = delete;

  // An empty document when there is no such file, an unreadable one when it is damaged. Raises CannotStart
  // when nobody can tell, because the disk doesn't give it away just now.
  SaveData Read(const std::string& name);
  static bool Exists(const std::string& name);
  static engine::DateTime WriteTime(const std::string& name);

  // Soon, and only the newest of the documents that wait for one file. What the disk refuses goes on waiting,
  // and has another chance at each call of this or of Finish. A game that goes by the clock is written at
  // once; one that runs ahead of it would keep the disk busy all the time, and is written ten times a second.
  void Write(const std::string& name, const SaveData& document);
  // Returns once nothing waits any more. False when the disk refuses something.
  bool Finish();

  // Nothing more gets into any of them until the run ends: for a save that is to be gone for good.
  static void Close();

  void Delete(const std::string& name);
  // Keeps it under another name.
  void SetAside(const std::string& name);

 private:
  struct Work {
    std::string text;
    engine::DateTime time;
  };

  void Begin(std::unique_lock<std::mutex>& lock);
  void Run();
  void WriteWaiting(std::unique_lock<std::mutex>& lock);
  void WriteNow(const std::string& path, const Work& work) const;
  void Forget(const std::string& name);
  void ReportFailures();

  const bool isEnciphered_;
  const bool isAheadOfClock_;
  const std::shared_ptr<const bool> isClosed_;  // outlasts the run's own, since the last writes come after it
  std::thread writer_;                          // from the first write on; games save every second

  std::condition_variable changed_;  // one of the flags below
  std::mutex mutex_;                 // guards what follows
  bool isWriting_ = false;
  bool isAwaited_ = false;
  bool isOver_ = false;
  std::map<std::string, Work> waiting_;  // by path
  std::map<std::string, Work> refused_;
  std::vector<std::string> failures_;
};

}  // namespace framework
