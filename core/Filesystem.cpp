#include "core/Filesystem.h"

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
  IOResult result = IOResult::None;
  std::string error;
  std::string readPath;
  std::string modifiedPath;
};
engine::PerRun<Last> last;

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

bool Filesystem::Try(const std::function<void()>& action) {
  try {
    action();
    last->result = IOResult::Success;
    last->error.clear();
  } catch (const engine::FileError& error) {
    last->result = ResultOf(error.Kind());
    last->error = error.what();
  } catch (const std::exception& error) {
    last->result = IOResult::UnknownFailure;
    last->error = error.what();
  }
  return last->result == IOResult::Success;
}

void Filesystem::Expect(bool isRead) {
  if (!isRead) throw std::runtime_error("Some other squelched exception case occurred.");
}

std::string Filesystem::Read(const std::string& filepath) {
  std::string text = Files::ReadText(filepath);
  last->readPath = filepath;
  return text;
}

void Filesystem::Write(const std::string& filepath, std::string_view bytes) {
  Files::Write(filepath, bytes);
  last->modifiedPath = filepath;
}

bool Filesystem::TryWriteText(const std::string& filepath, std::string_view text) {
  return Try([&] { Write(filepath, text); });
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
    if (line.ends_with('\r')) line.remove_suffix(1);
    lines.emplace_back(line);
  }
  if (lines.back().empty()) lines.pop_back();  // behind the last line's end
  return lines;
}

std::optional<std::string> Filesystem::TryReadBinary(const std::string& filepath) {
  std::optional<std::string> bytes;
  Try([&] {
    bytes = Files::ReadBytes(filepath);
    last->readPath = filepath;
  });
  return bytes;
}

bool Filesystem::TryMakePathTo(const std::string& filepath) {
  return Try([&] { Files::MakeFolder(std::string(Paths::ExtractDirectoryPath(filepath))); });
}

bool Filesystem::PathExists(const std::string& path) {
  return Files::Exists(path);
}

bool Filesystem::TryDeletePath(const std::string& path) {
  return Try([&] {
    if (Files::Delete(path)) last->modifiedPath = path;
  });
}

bool Filesystem::TryTouch(const std::string& filepath) {
  return Try([&] {
    if (!Files::IsFile(filepath)) return Write(filepath, {});
    Files::SetWriteTime(filepath, engine::Clock::UtcNow());
    last->modifiedPath = filepath;
  });
}

std::vector<std::string> Filesystem::GetFiles(const std::string& path) {
  std::vector<std::string> files;
  Try([&] { files = Files::IsFile(path) ? std::vector{path} : Files::List(path); });
  return files;
}

std::string Filesystem::GetTempPath(std::string_view forFilename) {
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
  return last->result;
}
const std::string& Filesystem::GetLastError() {
  return last->error;
}
const std::string& Filesystem::LastReadPath() {
  return last->readPath;
}
const std::string& Filesystem::LastModifiedPath() {
  return last->modifiedPath;
}

std::optional<Filesystem::FileInfo> Filesystem::TryGetLastModified() {
  if (!Files::IsFile(last->modifiedPath)) return std::nullopt;
  return FileInfo{last->modifiedPath, Files::WriteTime(last->modifiedPath)};
}

}  // namespace core
