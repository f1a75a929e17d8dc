/*
 * Reads, writes and removes save documents, leaving the slow disk work to one writer thread. Write
 * turns a document into text on the caller's thread and queues it by path in waiting_; Begin wakes
 * or starts the writer, whose Run passes batches to WriteWaiting and WriteNow. Failed work moves
 * to refused_ until the next Begin, and its message to failures_, which Write and Finish report on
 * their caller's thread. The mutex guards the queues and flags but is released while the disk is
 * busy. Reading and removing call Finish first, so that no earlier write can come after them.
 */
#include "framework/SaveFiles.h"

#include <system_error>

#include "engine/base/Cipher.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "framework/AES.h"
#include "framework/BvDebug.h"
#include "framework/CannotStart.h"
#include "framework/Deployment.h"
#include "framework/FileHelper.h"
#include "framework/GlobalContext.h"
#include "framework/Paths.h"

namespace framework {
namespace {

constexpr std::string_view kSeal = R"("digest":")";
constexpr std::string_view kEnd = R"("})";
// SHA-256 has 32 bytes, each written as two hex digits.
constexpr size_t kDigestLength = 64;
constexpr std::chrono::milliseconds kRest(100);

engine::PerRun<std::shared_ptr<bool>> isClosed([] { return std::make_shared<bool>(false); });

std::string PathOf(const std::string& name) {
  return Paths::Combine(Paths::DocumentsDirectory(), name);
}

// The digest becomes the last member of the text, which so stays JSON.
std::string Seal(std::string text) {
  // The text must end with its closing brace, which is taken off here and comes back with kEnd.
  // The digest covers what is left, without the comma added next: {"a":1} is hashed as {"a":1 and
  // Unseal has to cut back to just that.
  text.pop_back();
  const std::string digest = engine::Sha256(text);
  // An empty document is only "{" by now, and a comma after it would break the JSON.
  if (text.size() > 1) text += ',';
  return text.append(kSeal).append(digest).append(kEnd);
}

// Makes it the text that it was before. False when it has changed since. Older files have no digest.
bool Unseal(std::string& text) {
  // That is 10 + 64 + 2 = 76 characters. The shortest sealed text, an empty document, has 77.
  const size_t length = kSeal.size() + kDigestLength + kEnd.size();
  if (text.size() <= length) return true;
  const size_t seal = text.size() - length;
  if (std::string_view(text).substr(seal, kSeal.size()) != kSeal) return true;
  const std::string digest = text.substr(seal + kSeal.size(), kDigestLength);
  text.resize(seal);
  if (text.ends_with(',')) text.pop_back();
  const bool isWhole = engine::Sha256(text) == digest;
  text += '}';
  return isWhole;
}

}  // namespace

SaveFiles::SaveFiles()
    : isEnciphered_(GlobalContext::Environment().encryptSaveData),
      isAheadOfClock_(engine::Clock::IsFake()),
      isClosed_(*isClosed) {}

// Being static, it reaches every SaveFiles of the run through the shared flag. Write then drops
// its document and Finish returns false.
void SaveFiles::Close() {
  **isClosed = true;
}

// The services that would tell the player may be gone by now.
SaveFiles::~SaveFiles() {
  std::unique_lock lock(mutex_);
  Begin(lock);
  // Run looks at isWriting_ before it leaves, so what Begin has just handed over is still written.
  isOver_ = true;
  lock.unlock();
  changed_.notify_all();
  if (writer_.joinable()) writer_.join();
  for (const std::string& failure : failures_) engine::Log::Error("At the end of the run: " + failure);
}

SaveData SaveFiles::Read(const std::string& name) {
  Finish();
  std::string text;
  try {
    text = engine::Files::ReadText(PathOf(name));
  } catch (const engine::FileError& error) {
    // Only a file that is known to be absent counts as a new game. Taking another error for that
    // would let an empty document replace the saved one.
    if (error.Kind() == engine::FileErrorKind::NotFound) return SaveData();
    throw CannotStart("The saved game can't be read just now, and is left as it is. " +
                      std::string(error.what()));
  }
  // WriteNow seals first and enciphers afterwards, so the way back begins with the cipher.
  if (isEnciphered_ && !text.empty()) text = AES::Decrypt(text);
  if (Unseal(text)) return SaveData(text);
  BvDebug::LogErrorFormat(kSaveDataTag, "{0} is not as it was written", name);
  return SaveData::Unreadable();
}

bool SaveFiles::Exists(const std::string& name) {
  return engine::Files::Exists(PathOf(name));
}

engine::DateTime SaveFiles::WriteTime(const std::string& name) {
  return engine::Files::WriteTime(PathOf(name));
}

// ---- writing

void SaveFiles::Write(const std::string& name, const SaveData& document) {
  if (*isClosed_) return;
  Work work{document.Serialize(), engine::Clock::UtcNow()};  // a copy of the values would take longer
  std::unique_lock lock(mutex_);
  waiting_.insert_or_assign(PathOf(name), std::move(work));
  Begin(lock);
  // ReportFailures locks the same mutex, which a thread can't take twice.
  lock.unlock();
  ReportFailures();
}

bool SaveFiles::Finish() {
  std::unique_lock lock(mutex_);
  Begin(lock);
  isAwaited_ = true;
  changed_.notify_all();
  changed_.wait(lock, [this] { return !isWriting_; });
  isAwaited_ = false;
  const bool isWritten = refused_.empty();
  lock.unlock();
  ReportFailures();
  return isWritten && !*isClosed_;
}

void SaveFiles::Begin(std::unique_lock<std::mutex>& lock) {
  waiting_.merge(refused_);  // what is newer stays
  // The merge leaves behind what has a newer document waiting for the same path, and that is
  // dropped here.
  refused_.clear();
  // A busy writer finds new work by itself when its batch is done.
  if (isWriting_ || waiting_.empty()) return;
  isWriting_ = true;
  changed_.notify_all();
  if (writer_.joinable()) return;
  try {
    writer_ = std::thread(&SaveFiles::Run, this);
  } catch (const std::system_error&) {  // no threads left: then the game waits
    WriteWaiting(lock);
  }
}

void SaveFiles::Run() {
  std::unique_lock lock(mutex_);
  for (;;) {
    changed_.wait(lock, [this] { return isWriting_ || isOver_; });
    // Reached only when the run is over and nothing is left to write.
    if (!isWriting_) return;
    WriteWaiting(lock);
    // The lock is free during the rest, so newer documents can replace waiting ones. Finish and
    // the destructor cut it short.
    if (isAheadOfClock_) changed_.wait_for(lock, kRest, [this] { return isAwaited_ || isOver_; });
  }
}

// Expects the lock to be held and returns with it held. The batch is moved out first, so that
// Write can fill waiting_ while the disk works.
void SaveFiles::WriteWaiting(std::unique_lock<std::mutex>& lock) {
  for (auto batch = std::exchange(waiting_, {}); !batch.empty();) {
    auto next = batch.extract(batch.begin());
    lock.unlock();
    std::string failure;
    try {
      WriteNow(next.key(), next.mapped());
    } catch (const std::exception& error) {
      failure = error.what();
    }
    lock.lock();
    if (failure.empty()) continue;
    failures_.push_back(std::move(failure));
    // If a newer document for this path came in meanwhile, the failed one is out of date and isn't
    // tried again.
    if (!waiting_.contains(next.key())) refused_.insert(std::move(next));
  }
  // Refused work doesn't count, or the writer would try a full disk without end and Finish would
  // never return.
  isWriting_ = !waiting_.empty();
  changed_.notify_all();
}

void SaveFiles::WriteNow(const std::string& path, const Work& work) const {
  std::string text = Seal(work.text);
  if (isEnciphered_) {
    const auto enciphered = engine::Encipher(text, Deployment::CipherKey);
    if (!enciphered) throw std::runtime_error(enciphered.Reason());
    text = engine::ToBase64(*enciphered);
  }
  engine::Files::Write(path, text, work.time);
}

void SaveFiles::ReportFailures() {
  std::unique_lock lock(mutex_);
  // Taken out under the lock and reported without it. However many failures there are, the player
  // sees one alert.
  const std::vector<std::string> failures = std::exchange(failures_, {});
  lock.unlock();
  for (const std::string& failure : failures) BvDebug::LogErrorFormat("File", "SaveFile error: {0}", failure);
  if (!failures.empty()) FileHelper::ShowStorageAlert();
}

// ---- files that go

void SaveFiles::Forget(const std::string& name) {
  Finish();
  // Otherwise the next Begin would write the refused document and bring the file back.
  refused_.erase(PathOf(name));
}

void SaveFiles::Delete(const std::string& name) {
  Forget(name);
  FileHelper::DeleteFile(Paths::DocumentsDirectory(), name);
}

void SaveFiles::SetAside(const std::string& name) {
  Forget(name);
  if (!Exists(name)) return;
  try {
    const std::string place = engine::Files::SetAside(PathOf(name));
    BvDebug::LogErrorFormat(kSaveDataTag, "{0} can't be read and is kept as {1}", name, place);
  } catch (const engine::FileError& error) {
    BvDebug::LogErrorFormat(kSaveDataTag, "{0} can't be read: {1}", name, error.what());
  }
}

}  // namespace framework
