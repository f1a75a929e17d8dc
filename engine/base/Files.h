#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Clock.h"

namespace engine {

enum class FileErrorKind {
  NotFound,
  InvalidPath,
  PathTooLong,
  AccessDenied,
  DiskFull,
  InUse,
  InvalidHandle,
  Other,
};

// The texts are a contract: "disk full...", "sharing violation...", "invalid handle..." and "no
// permission..." are how the layers above tell these cases apart.
class FileError : public std::runtime_error {
 public:
  FileError(FileErrorKind kind, const std::string& path, std::string_view detail = {});
  // `error` is the system's number, as in `errno`.
  static FileError FromSystem(const std::string& path, int error);

  FileErrorKind Kind() const { return kind_; }
  const std::string& Path() const { return path_; }

 private:
  FileErrorKind kind_;
  std::string path_;
};

// Whole files. What fails raises a FileError.
class Files {
 public:
  static std::string ReadBytes(const std::string& path);
  // Without the mark that some programs put in front of UTF-8.
  static std::string ReadText(const std::string& path);
  // The old content stays until the new one is safely on the disk. Makes missing folders. Only the user
  // himself may read the file. May be called on other threads too, which have to be told the time.
  static void Write(const std::string& path, std::string_view content, DateTime time = Clock::UtcNow());
  // The same without waiting for the disk: it outlives the program's end, but maybe not a power cut.
  static void WriteSoon(const std::string& path, std::string_view content);

  // All of it at the end of the file, or nothing. Doesn't wait for the disk.
  static void Append(const std::string& path, std::string_view content);

  static bool IsFile(const std::string& path);
  static bool IsFolder(const std::string& path);
  static bool Exists(const std::string& path);
  // A file, or a folder with everything in it. False when there is nothing.
  static bool Delete(const std::string& path);
  static void MakeFolder(const std::string& path);
  // The paths of the files in a folder, by name; none when there is no such folder.
  static std::vector<std::string> List(const std::string& folder);

  // In UTC.
  static DateTime WriteTime(const std::string& path);
  static void SetWriteTime(const std::string& path, DateTime time);

  // A second part that begins at the root stands alone.
  static std::string Join(std::string_view folder, std::string_view name);
  // Renames a file that can't be read, so that the next write doesn't destroy it. Gives the new path.
  static std::string SetAside(const std::string& path);
};

// A file that is written piece by piece, and takes its name only when it is whole. What was not finished
// leaves nothing behind.
class FileWriter {
 public:
  // Whoever can't wait for the disk may lose the file in a power cut.
  explicit FileWriter(std::string path, bool waitsForDisk = true);
  ~FileWriter();
  FileWriter(const FileWriter&) = delete;
  FileWriter& operator=(const FileWriter&) = delete;

  void Write(std::string_view bytes);
  // Files are as old as the game's clock says, also when that is not the system's.
  void Finish(DateTime time = Clock::UtcNow());

 private:
  std::string path_;
  std::string beside_;
  bool waitsForDisk_;
  int file_ = -1;
};

// As long as it lives, writing fails once that many more bytes are written.
class DiskFault {
 public:
  explicit DiskFault(size_t bytesLeft = 0, FileErrorKind kind = FileErrorKind::DiskFull);
  ~DiskFault();
  DiskFault(const DiskFault&) = delete;
  DiskFault& operator=(const DiskFault&) = delete;

 private:
  friend class FileWriter;
  friend class Files;

  // Raises the failure when there is no room for that many bytes.
  static void Take(size_t bytes, const std::string& path);

  size_t bytesLeft_;
  FileErrorKind kind_;
  DiskFault* outer_;
};

}  // namespace engine
