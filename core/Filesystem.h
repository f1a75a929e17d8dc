#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/JsonAuthority.h"
#include "engine/base/DateTime.h"

namespace core {

enum class IOResult : int32_t {
  None = -1,  // nothing has been tried yet
  Success = 0,
  PathNotFound = 1,
  PathNotValid = 2,
  FileAlreadyInUse = 3,
  NotPermitted = 4,
  DiskFull = 5,
  UnknownFailure = 6,  // also a file that doesn't hold what was asked for
};

// Where the files are: on the disk, unless somebody derives from it. What fails raises an engine::FileError.
class IFileSystem {
 public:
  virtual ~IFileSystem() = default;
  virtual std::string ReadBytes(const std::string& path) const;
  virtual void Write(const std::string& path, std::string_view bytes);
  virtual bool IsFile(const std::string& path) const;
  virtual bool Exists(const std::string& path) const;
  // False when there is nothing.
  virtual bool Delete(const std::string& path);
  virtual void MakeFolder(const std::string& path);
  virtual std::vector<std::string> List(const std::string& folder) const;
  virtual engine::DateTime WriteTime(const std::string& path) const;
  virtual void SetWriteTime(const std::string& path, engine::DateTime time);
};

// Files for callers who go on without them. What fails gives false or none, and GetLastIOResult tells why;
// only MakePathTo raises. A file is replaced as a whole or not at all, and missing folders are made. Nobody
// waits for the disk, so a power cut may cost what was written last.
class Filesystem {
 public:
  // Used in the place of the disk as long as it is set.
  static IFileSystem*& OverrideImpl();

  // Whatever JsonAuthority writes, in UTF-8 with its mark in front.
  template <class T>
  static bool TryWriteJson(const std::string& filepath, const T& data,
                           bool pretty = JsonAuthority::PrettyPrint()) {
    return Try([&] { Write(filepath, "\xEF\xBB\xBF" + JsonAuthority::Write(data, pretty)); });
  }
  // Whatever JsonAuthority reads; a Value::Map for any object, a Value::List for any array.
  template <class T>
  static std::optional<T> TryReadJson(const std::string& filepath) {
    std::optional<T> read;
    Try([&] {
      read = JsonAuthority::TryRead<T>(Read(filepath));
      Expect(read.has_value());
    });
    return read;
  }
  static std::optional<JsonAuthority::Value::Map> TryReadJsonObject(const std::string& filepath) {
    return TryReadJson<JsonAuthority::Value::Map>(filepath);
  }
  static std::optional<JsonAuthority::Value::List> TryReadJsonArray(const std::string& filepath) {
    return TryReadJson<JsonAuthority::Value::List>(filepath);
  }
  template <class T>
  static bool TryPopulateJson(const std::string& filepath, T& target) {
    return Try([&] { Expect(JsonAuthority::TryPopulate(Read(filepath), target)); });
  }

  static bool TryWriteText(const std::string& filepath, std::string_view text) {
    return TryWriteBinary(filepath, text);
  }
  static bool TryWriteBinary(const std::string& filepath, std::string_view data);
  // Without the mark of UTF-8.
  static std::optional<std::string> TryReadText(const std::string& filepath);
  static std::optional<std::vector<std::string>> TryReadLines(const std::string& filepath);
  static std::optional<std::string> TryReadBinary(const std::string& filepath);

  // The folder that the file lies in.
  static bool TryMakePathTo(const std::string& filepath);
  static void MakePathTo(const std::string& filepath);
  static bool PathExists(const std::string& path);
  // A file, or a folder with everything in it; true also when there is none.
  static bool TryDeletePath(const std::string& path);
  // Gives the file the time of now, or makes an empty one.
  static bool TryTouch(const std::string& filepath);
  // The files of a folder, without those in its folders; a file stands for itself.
  static std::vector<std::string> GetFiles(const std::string& path);
  // A place for a file that may go at any time.
  static std::string GetTempPath(std::string_view forFilename = {});

  static IOResult GetLastIOResult();
  static IOResult InterpretException(const std::exception_ptr& error);
  // What went wrong last; empty after a success.
  static std::string GetLastError();
  // The failure itself; none when the last call went well, or all of the last four when successes are
  // skipped. A consumed one is left out of the log from then on, but still is the last result.
  static std::exception_ptr TryGetLastException(bool consume = false, bool skipNulls = true);
  // Writes it to the log, in builds for those who look for faults.
  static void LogLastException(bool consume = true, bool skipNulls = false);
  static const std::string& LastReadPath();
  static const std::string& LastModifiedPath();

  struct FileInfo {
    std::string Path;
    engine::DateTime LastWriteTimeUtc;
  };
  // The file that was written or touched last; none when it is gone.
  static std::optional<FileInfo> TryGetLastModified();
  static bool TryDelete(const FileInfo& file) { return TryDeletePath(file.Path); }

 private:
  // Notes how the action ends.
  static bool Try(const std::function<void()>& action);
  static void Expect(bool isRead);
  static std::string Read(const std::string& filepath);
  static void Write(const std::string& filepath, std::string_view bytes);
};

}  // namespace core
