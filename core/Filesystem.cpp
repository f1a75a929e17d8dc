/*
 * Reads and writes files for callers who want a result instead of an exception. The Try methods
 * run their work through Try, which notes the outcome in a ring of the last four; GetLastIOResult,
 * GetLastError and TryGetLastException look it up there afterwards. All access goes through Impl,
 * which is the disk or the override. The paths last read and modified are noted only once the
 * operation has succeeded.
 */
#include "core/Filesystem.h"

#include <array>

#include "core/Exceptions.h"
#include "core/Paths.h"
#include "core/Tonsole.h"
#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/PerRun.h"
#include "engine/base/Text.h"

namespace core {
namespace {

using engine::FileErrorKind;
using engine::Files;

struct Last {
  std::array<std::exception_ptr, 4> errors;  // none for a success
  size_t count = 0;                          // of all calls
  std::string readPath;
  std::string modifiedPath;

  // A ring: after the fifth call, (5 - 1 - 0) % 4 is 0, so it takes the slot of the first.
  // callsAgo must be less than count, or the subtraction wraps around; callers check that or raise
  // count first.
  std::exception_ptr& Error(size_t callsAgo = 0) { return errors[(count - 1 - callsAgo) % errors.size()]; }
};
engine::PerRun<Last> last;

engine::PerRun<IFileSystem*> overrideImpl;

IFileSystem& Impl() {
  static IFileSystem disk;
  // Looked up on each call, so setting or clearing the override takes effect at once. The pointer
  // is not owned and has to stay valid while it is set.
  return *overrideImpl ? **overrideImpl : disk;
}

IOResult ResultOf(FileErrorKind kind) {
  switch (kind) {
    case FileErrorKind::NotFound: return IOResult::PathNotFound;
    case FileErrorKind::InvalidPath:
    case FileErrorKind::PathTooLong: return IOResult::PathNotValid;
    case FileErrorKind::InUse: return IOResult::FileAlreadyInUse;
    case FileErrorKind::AccessDenied:
    case FileErrorKind::InvalidHandle: return IOResult::NotPermitted;
    case FileErrorKind::DiskFull: return IOResult::DiskFull;
    case FileErrorKind::Other: break;
  }
  return IOResult::UnknownFailure;
}

}  // namespace

std::string IFileSystem::ReadBytes(const std::string& path) const {
  return Files::ReadBytes(path);
}
void IFileSystem::Write(const std::string& path, std::string_view bytes) {
  Files::WriteSoon(path, bytes);
}
bool IFileSystem::IsFile(const std::string& path) const {
  return Files::IsFile(path);
}
bool IFileSystem::Exists(const std::string& path) const {
  return Files::Exists(path);
}
bool IFileSystem::Delete(const std::string& path) {
  return Files::Delete(path);
}
void IFileSystem::MakeFolder(const std::string& path) {
  Files::MakeFolder(path);
}
std::vector<std::string> IFileSystem::List(const std::string& folder) const {
  return Files::List(folder);
}
engine::DateTime IFileSystem::WriteTime(const std::string& path) const {
  return Files::WriteTime(path);
}
void IFileSystem::SetWriteTime(const std::string& path, engine::DateTime time) {
  Files::SetWriteTime(path, time);
}

IFileSystem*& Filesystem::OverrideImpl() {
  return *overrideImpl;
}

// Turns any std::exception into false and keeps it for later questions. Anything else thrown
// passes through and is not counted.
bool Filesystem::Try(const std::function<void()>& action) {
  std::exception_ptr error;
  try {
    action();
  } catch (const std::exception&) {
    error = std::current_exception();
  }
  // Raised before Error() is called, which then means the slot of this call. A success stores null
  // there and so overwrites what was four calls back.
  ++last->count;
  last->Error() = error;
  return !error;
}

void Filesystem::Expect(bool isRead) {
  // Thrown inside Try, so it is noted like a failure of the disk. It has no Inner, which makes it
  // an UnknownFailure.
  if (!isRead) throw UnanticipatedException("Some other squelched exception case occurred.");
}

std::string Filesystem::Read(const std::string& filepath) {
  std::string text = Impl().ReadBytes(filepath);
  // Not reached when reading fails, so the path stays that of the last successful read.
  last->readPath = filepath;
  constexpr std::string_view kMark = "\xEF\xBB\xBF";
  // TryWriteJson puts this mark in front, and the JSON reader gets the text without it.
  if (text.starts_with(kMark)) text.erase(0, kMark.size());
  return text;
}

void Filesystem::Write(const std::string& filepath, std::string_view bytes) {
  Impl().Write(filepath, bytes);
  last->modifiedPath = filepath;
}

bool Filesystem::TryWriteBinary(const std::string& filepath, std::string_view data) {
  return Try([&] { Write(filepath, data); });
}

std::optional<std::string> Filesystem::TryReadText(const std::string& filepath) {
  std::optional<std::string> text;
  Try([&] { text = Read(filepath); });
  return text;
}

std::optional<std::vector<std::string>> Filesystem::TryReadLines(const std::string& filepath) {
  const auto text = TryReadText(filepath);
  if (!text) return std::nullopt;
  std::vector<std::string> lines;
  for (std::string_view line : engine::Split(*text, '\n')) {
    // Takes lines ended in either way: "a\r\nb\n" gives "a" and "b".
    if (line.ends_with('\r')) line.remove_suffix(1);
    lines.emplace_back(line);
  }
  // Only one empty piece goes, so "a\n\n" keeps its empty second line. back() relies on Split
  // giving at least one piece even for an empty text.
  if (lines.back().empty()) lines.pop_back();  // behind the last line's end
  return lines;
}

std::optional<std::string> Filesystem::TryReadBinary(const std::string& filepath) {
  std::optional<std::string> bytes;
  Try([&] {
    // Goes past Read, which would strip the mark; here the bytes have to stay as they are.
    bytes = Impl().ReadBytes(filepath);
    last->readPath = filepath;
  });
  return bytes;
}

bool Filesystem::TryMakePathTo(const std::string& filepath) {
  return Try([&] { MakePathTo(filepath); });
}

// Called directly, it leaves the last result as it was; only TryMakePathTo notes one.
void Filesystem::MakePathTo(const std::string& filepath) {
  Impl().MakeFolder(std::string(Paths::ExtractDirectoryPath(filepath)));
}

bool Filesystem::PathExists(const std::string& path) {
  return Impl().Exists(path);
}

bool Filesystem::TryDeletePath(const std::string& path) {
  return Try([&] {
    // Finding nothing to delete is a success too, but leaves the last modified path alone.
    if (Impl().Delete(path)) last->modifiedPath = path;
  });
}

bool Filesystem::TryTouch(const std::string& filepath) {
  return Try([&] {
    // Write notes the path itself, and a new file needs no new time.
    if (!Impl().IsFile(filepath)) return Write(filepath, {});
    Impl().SetWriteTime(filepath, engine::Clock::UtcNow());
    last->modifiedPath = filepath;
  });
}

std::vector<std::string> Filesystem::GetFiles(const std::string& path) {
  std::vector<std::string> files;
  // The list is empty after a failure as well as for an empty folder; GetLastIOResult tells the
  // two apart.
  Try([&] { files = Impl().IsFile(path) ? std::vector{path} : Impl().List(path); });
  return files;
}

std::string Filesystem::GetTempPath(std::string_view forFilename) {
  // An empty name is allowed and gives the folder with a slash at its end.
  if (!forFilename.empty() && !Paths::IsValidFileName(forFilename)) {
    constexpr std::string_view kInstead = "check_ur_warnings.tmp";
    Tonsole::Warn<Filesystem>(
        engine::Format("Provided filename \"{0}\" contains invalid chars. Using \"{1}\" until you fix this.",
                       forFilename, kInstead));
    forFilename = kInstead;
  }
  return (engine::Folders::Cache() + "/").append(forFilename);
}

IOResult Filesystem::GetLastIOResult() {
  // Without this check Error() would count back from zero.
  return last->count == 0 ? IOResult::None : InterpretException(last->Error());
}

IOResult Filesystem::InterpretException(const std::exception_ptr& error) {
  if (!error) return IOResult::Success;
  try {
    std::rethrow_exception(error);
  } catch (const engine::FileError& failure) {
    return ResultOf(failure.Kind());
  } catch (const std::invalid_argument&) {
    return IOResult::PathNotValid;
  } catch (const FauxException& wrapper) {
    // A consumed failure is wrapped in a FauxException, so looking inside keeps the result the
    // same: a full disk is still DiskFull after it has been logged.
    return wrapper.Inner ? InterpretException(wrapper.Inner) : IOResult::UnknownFailure;
  } catch (const UnanticipatedException& wrapper) {
    return wrapper.Inner ? InterpretException(wrapper.Inner) : IOResult::UnknownFailure;
  } catch (...) {
    return IOResult::UnknownFailure;
  }
}

std::string Filesystem::GetLastError() {
  try {
    // Looks at the latest call alone and changes nothing. Once that failure has been consumed, the
    // text is that of the FauxException around it.
    if (const std::exception_ptr error = TryGetLastException(false, false)) std::rethrow_exception(error);
  } catch (const std::exception& failure) {
    return failure.what();
  }
  return {};
}

std::exception_ptr Filesystem::TryGetLastException(bool consume, bool skipNulls) {
  // Stops at the number of calls made so far, or at four: after two calls only two slots are
  // looked at.
  for (size_t callsAgo = 0; callsAgo < std::min(last->count, last->errors.size()); ++callsAgo) {
    std::exception_ptr& error = last->Error(callsAgo);
    // The caller gets the failure as it was, while the slot keeps the hidden one. Consuming it
    // again gives the hidden one, which Silence does not wrap twice.
    if (error) return consume ? std::exchange(error, Exceptions::Silenced(error)) : error;
    // Without skipNulls only the latest call counts, so a success there ends the search.
    if (!skipNulls) break;
  }
  return nullptr;
}

void Filesystem::LogLastException([[maybe_unused]] bool consume, [[maybe_unused]] bool skipNulls) {
#ifndef NDEBUG
  // With NDEBUG nothing is consumed either, so the failure stays in its slot unhidden.
  Tonsole::NFE(TryGetLastException(consume, skipNulls));
#endif
}

const std::string& Filesystem::LastReadPath() {
  return last->readPath;
}
const std::string& Filesystem::LastModifiedPath() {
  return last->modifiedPath;
}

std::optional<Filesystem::FileInfo> Filesystem::TryGetLastModified() {
  // Asked anew each time, as the file may have been deleted since; an empty path, before anything
  // was written, has no file to show.
  if (!Impl().IsFile(last->modifiedPath)) return std::nullopt;
  return FileInfo{last->modifiedPath, Impl().WriteTime(last->modifiedPath)};
}

}  // namespace core
