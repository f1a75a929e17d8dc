/*
 * Reads, writes and lists files, and turns the system's error numbers into FileError. A whole file
 * goes through FileWriter, which fills a file beside the target and renames it over the target in
 * Finish, so that readers find either the former content or the new one. Append writes into the
 * file itself and cuts it back on failure. Writers share, under one mutex, the names of their
 * unfinished files and the DiskFault in force, which can make writes fail on demand.
 */
#include "engine/base/Files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <filesystem>
#include <mutex>
#include <system_error>

#include "engine/base/Folders.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

// Guards what all writers share, on whatever thread they are.
std::mutex writing;
// The innermost one in force, or null. Each remembers the one it replaced, so they have to end in
// reverse order.
DiskFault* fault = nullptr;

// Gives texts such as: disk full: "/data/save". A detail goes between the kind and the path.
std::string Describe(FileErrorKind kind, const std::string& path, std::string_view detail) {
  const auto text = [&]() -> std::string {
    switch (kind) {
      case FileErrorKind::NotFound: return "no such file or folder";
      case FileErrorKind::InvalidPath: return "invalid path";
      case FileErrorKind::PathTooLong: return "path too long";
      case FileErrorKind::AccessDenied: return "no permission for it";
      case FileErrorKind::DiskFull: return "disk full";
      case FileErrorKind::InUse: return "sharing violation";
      case FileErrorKind::InvalidHandle: return "invalid handle";
      case FileErrorKind::Other: break;
    }
    return "file error";
  }();
  return text + (detail.empty() ? "" : ", " + std::string(detail)) + ": \"" + path + "\"";
}

FileErrorKind KindOf(int error) {
  switch (error) {
    case ENOENT:
    case ENOTDIR:
    case ENODEV:
    case ENXIO: return FileErrorKind::NotFound;
    case EINVAL:
    case EILSEQ: return FileErrorKind::InvalidPath;
    case ENAMETOOLONG: return FileErrorKind::PathTooLong;
    case EACCES:
    case EPERM:
    case EROFS: return FileErrorKind::AccessDenied;
    case ENOSPC:
    case EDQUOT: return FileErrorKind::DiskFull;
    case EBUSY:
    case ETXTBSY: return FileErrorKind::InUse;
    case EBADF: return FileErrorKind::InvalidHandle;
    default: return FileErrorKind::Other;
  }
}

// The system reads a path only as far as its first zero, and so might touch another file than the one named.
bool IsPath(const std::string& path) {
  return !path.empty() && path.find('\0') == std::string::npos;
}

void CheckPath(const std::string& path) {
  if (!IsPath(path)) throw FileError(FileErrorKind::InvalidPath, path);
}

void Check(const std::error_code& error, const std::string& path) {
  if (error) throw FileError::FromSystem(path, error.value());
}

// write may take only some of the bytes, so those are cut off the front until none are left. After
// EINTR nothing was written, and the same bytes are tried again.
void WriteAll(int file, std::string_view bytes, const std::string& path) {
  while (!bytes.empty()) {
    const ssize_t count = write(file, bytes.data(), bytes.size());
    if (count < 0 && errno != EINTR) throw FileError::FromSystem(path, errno);
    if (count > 0) bytes.remove_prefix(static_cast<size_t>(count));
  }
}

// Owns the descriptor and closes it on every way out, also when a write throws. A copy would close
// the same number twice, when it may already belong to another file.
class OpenFile {
 public:
  OpenFile(const std::string& path, int flags)
      : file_(open(path.c_str(), flags | O_CLOEXEC, S_IRUSR | S_IWUSR)) {
    if (file_ < 0) throw FileError::FromSystem(path, errno);
  }
  ~OpenFile() { close(file_); }
  OpenFile(const OpenFile&) = delete;
  OpenFile& operator=(const OpenFile&) = delete;
  int Handle() const { return file_; }

 private:
  int file_;
};

// For the calls that set when a file was read last, which is left alone, and written last.
std::array<timespec, 2> SystemTimes(DateTime time) {
  const int64_t ticks = (time.ToUtc() - DateTime::UnixEpoch()).Ticks();
  // Division cuts towards zero, but the nanoseconds must not be negative, so seconds are rounded
  // down. 1.5 s before 1970 is -15000000 ticks, which gives -2 s and 500000000 ns.
  const int64_t seconds = ticks / TimeSpan::kPerSecond - (ticks % TimeSpan::kPerSecond < 0 ? 1 : 0);
  return {timespec{0, UTIME_OMIT}, timespec{seconds, (ticks - seconds * TimeSpan::kPerSecond) * 100}};
}

// What is being written right now, so that two writers of one file don't share the place beside it. Each
// takes its own out again.
std::set<std::string> unfinished;

// Gives "save.part", or "save.part+" while another writer has that one. The name stays taken until
// LeavePlace, so each call needs its counterpart.
std::string PlaceBeside(const std::string& path) {
  const std::lock_guard lock(writing);
  std::string place = path + ".part";
  while (!unfinished.insert(place).second) place += '+';
  return place;
}

void LeavePlace(const std::string& place) {
  const std::lock_guard lock(writing);
  unfinished.erase(place);
}

}  // namespace

FileError::FileError(FileErrorKind kind, const std::string& path, std::string_view detail)
    : std::runtime_error(Describe(kind, path, detail)), kind_(kind), path_(path) {}

FileError FileError::FromSystem(const std::string& path, int error) {
  const FileErrorKind kind = KindOf(error);
  // Only the kind Other gets the system's message, since the other kinds have a text of their own.
  return {kind, path, kind == FileErrorKind::Other ? std::generic_category().message(error) : std::string()};
}

// The size is no more than a first guess, as a file may grow meanwhile or, like those under /proc,
// report 0. Only a read of 0 bytes counts as the end.
std::string Files::ReadBytes(const std::string& path) {
  CheckPath(path);
  const OpenFile file(path, O_RDONLY);
  struct stat facts {};
  if (fstat(file.Handle(), &facts) != 0) throw FileError::FromSystem(path, errno);
  std::string bytes;
  // One byte more than the file has, so that the end shows in the same read.
  size_t room = static_cast<size_t>(facts.st_size) + 1;
  for (size_t length = 0;;) {
    bytes.resize(length + room);
    const ssize_t count = read(file.Handle(), bytes.data() + length, room);
    if (count < 0 && errno == EINTR) continue;
    if (count < 0) throw FileError::FromSystem(path, errno);
    length += static_cast<size_t>(count);
    if (count == 0) {
      bytes.resize(length);
      return bytes;
    }
    // At least 4096 bytes, so that a file that reports no size isn't read in tiny steps.
    room = std::max<size_t>(bytes.size() - length, 4096);
  }
}

std::string Files::ReadText(const std::string& path) {
  constexpr std::string_view kMark = "\xEF\xBB\xBF";
  std::string text = ReadBytes(path);
  if (text.starts_with(kMark)) text.erase(0, kMark.size());
  return text;
}

void Files::Write(const std::string& path, std::string_view content, DateTime time) {
  FileWriter writer(path);
  writer.Write(content);
  writer.Finish(time);
}

// Without waiting for the disk a power cut soon afterwards may lose the new content, but the
// rename still keeps a half-written file from other readers.
void Files::WriteSoon(const std::string& path, std::string_view content) {
  FileWriter writer(path, false);
  writer.Write(content);
  writer.Finish();
}

void Files::Append(const std::string& path, std::string_view content) {
  CheckPath(path);
  const std::string folder = fs::path(path).parent_path();
  if (!folder.empty() && !IsFolder(folder)) MakeFolder(folder);
  const OpenFile file(path, O_WRONLY | O_CREAT | O_APPEND);
  // Kept from before the write, so that a failure halfway can be undone by cutting the file back
  // to it.
  const off_t end = lseek(file.Handle(), 0, SEEK_END);
  try {
    DiskFault::Take(content.size(), path);
    WriteAll(file.Handle(), content, path);
  } catch (const FileError&) {
    // Making it smaller needs no room. Were it to fail all the same, the first failure says more.
    [[maybe_unused]] const int ignored = ftruncate(file.Handle(), end);
    throw;
  }
}

bool Files::IsFile(const std::string& path) {
  // With an error code the call doesn't throw, so a path that can't be looked at counts as no
  // file.
  std::error_code ignored;
  return IsPath(path) && fs::is_regular_file(path, ignored);
}

bool Files::IsFolder(const std::string& path) {
  std::error_code ignored;
  return IsPath(path) && fs::is_directory(path, ignored);
}

bool Files::Exists(const std::string& path) {
  std::error_code ignored;
  return IsPath(path) && fs::exists(path, ignored);
}

bool Files::Delete(const std::string& path) {
  CheckPath(path);
  std::error_code error;
  // Takes a folder with everything in it. A path that isn't there counts 0 and is no error.
  const auto count = fs::remove_all(path, error);
  Check(error, path);
  return count > 0;
}

void Files::MakeFolder(const std::string& path) {
  CheckPath(path);
  std::error_code error;
  fs::create_directories(path, error);
  Check(error, path);
}

std::vector<std::string> Files::List(const std::string& folder) {
  std::vector<std::string> paths;
  if (!IsFolder(folder)) return paths;
  std::error_code error;
  // increment reports a failure through the error code where ++ would throw; the loop then ends
  // and Check throws a FileError.
  for (fs::directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error)) {
    std::error_code ignored;
    if (entry->is_regular_file(ignored)) paths.push_back(entry->path());
  }
  Check(error, folder);
  // The system lists entries in no fixed order.
  std::ranges::sort(paths);
  return paths;
}

DateTime Files::WriteTime(const std::string& path) {
  CheckPath(path);
  struct stat facts {};
  if (stat(path.c_str(), &facts) != 0) throw FileError::FromSystem(path, errno);
  return DateTime::UnixEpoch() +
         TimeSpan(facts.st_mtim.tv_sec * TimeSpan::kPerSecond + facts.st_mtim.tv_nsec / 100);
}

void Files::SetWriteTime(const std::string& path, DateTime time) {
  CheckPath(path);
  const auto times = SystemTimes(time);
  if (utimensat(AT_FDCWD, path.c_str(), times.data(), 0) != 0) throw FileError::FromSystem(path, errno);
}

std::string Files::Join(std::string_view folder, std::string_view name) {
  // A name that begins with a slash replaces the folder: "a" and "/b" give "/b".
  return fs::path(folder) / name;
}

std::string Files::SetAside(const std::string& path) {
  std::string place = path + ".damaged";
  // rename would silently replace a file of that name, so earlier ones are kept by counting on:
  // ".damaged", ".damaged2", ".damaged3".
  for (int number = 2; Exists(place); ++number) place = path + ".damaged" + std::to_string(number);
  std::error_code error;
  fs::rename(path, place, error);
  Check(error, path);
  return place;
}

FileWriter::FileWriter(std::string path, bool waitsForDisk)
    : path_(std::move(path)), waitsForDisk_(waitsForDisk) {
  CheckPath(path_);
  // Asking for 0 bytes fails only when none are left, and does so before any folder or file is
  // made.
  DiskFault::Take(0, path_);
  const std::string folder = fs::path(path_).parent_path();
  if (!folder.empty() && !Files::IsFolder(folder)) Files::MakeFolder(folder);
  // The destructor doesn't run when the constructor throws. So the name is taken after the steps
  // above, and the failure below gives it back itself.
  beside_ = PlaceBeside(path_);
  file_ = open(beside_.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, S_IRUSR | S_IWUSR);
  if (file_ < 0) {
    // Saved first, because LeavePlace may change errno.
    const int error = errno;
    LeavePlace(beside_);
    throw FileError::FromSystem(path_, error);
  }
}

FileWriter::~FileWriter() {
  // Still open means that Finish didn't get as far as the rename, so the unfinished file is
  // removed.
  if (file_ >= 0) {
    close(file_);
    unlink(beside_.c_str());
  }
  // Given back only after unlink; otherwise another writer could take the name and have its file
  // removed here.
  LeavePlace(beside_);
}

void FileWriter::Write(std::string_view bytes) {
  DiskFault::Take(bytes.size(), path_);
  WriteAll(file_, bytes, path_);
}

void FileWriter::Finish(DateTime time) {
  const auto times = SystemTimes(time);
  // Set before the rename, so that the file appears under its own name with its time already
  // right.
  futimens(file_, times.data());
  const bool isLasting = waitsForDisk_ && Folders::AreLasting();
  // The bytes have to reach the disk before the rename, or a power cut could leave the name on a
  // file without its content.
  if ((isLasting && fsync(file_) != 0) || rename(beside_.c_str(), path_.c_str()) != 0) {
    throw FileError::FromSystem(path_, errno);
  }
  // The name beside the target is gone now, and -1 tells the destructor to leave it alone.
  close(std::exchange(file_, -1));
  if (!isLasting) return;
  const std::string folder = fs::path(path_).parent_path();
  // The rename is a change to the folder, which needs its own fsync. If this fails, the error is
  // thrown although the new content is already in place.
  const OpenFile entries(folder.empty() ? "." : folder, O_RDONLY | O_DIRECTORY);
  if (fsync(entries.Handle()) != 0) throw FileError::FromSystem(path_, errno);
}

DiskFault::DiskFault(size_t bytesLeft, FileErrorKind kind) : bytesLeft_(bytesLeft), kind_(kind) {
  const std::lock_guard lock(writing);
  outer_ = std::exchange(fault, this);
}

DiskFault::~DiskFault() {
  const std::lock_guard lock(writing);
  fault = outer_;
}

void DiskFault::Take(size_t bytes, const std::string& path) {
  const std::lock_guard lock(writing);
  if (!fault) return;
  // All or nothing: with 10 left, 11 bytes fail and take none, while 10 pass and leave 0, after
  // which even 0 bytes fail.
  if (fault->bytesLeft_ == 0 || bytes > fault->bytesLeft_) throw FileError(fault->kind_, path);
  fault->bytesLeft_ -= bytes;
}

}  // namespace engine
