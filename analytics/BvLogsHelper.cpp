/*
 * Writes each event to a numbered file of its own and posts the files one after another, the
 * oldest first. Two numbers in the preferences bound the files that wait: LogEventAsync() writes
 * at the upper end, SendCachedLog() reads at the lower one, and OnLogFinished() deletes what was
 * sent and goes on. Files and numbers outlive the run, so what is left over is tried again at the
 * next start. An opt-out deletes the files that wait.
 */
#include "analytics/BvLogsHelper.h"

#include "analytics/ServerLog.h"
#include "core/JsonAuthority.h"
#include "core/Strings.h"
#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/base/Preferences.h"
#include "engine/base/Text.h"
#include "engine/net/Reachability.h"
#include "framework/ApplicationInfo.h"
#include "framework/BvDebug.h"
#include "framework/FileHelper.h"
#include "framework/FlightHelper.h"
#include "framework/Paths.h"
#include "framework/PrivacyHelper.h"

namespace analytics {
namespace {

using core::Strings;
using engine::Preferences;
using framework::BvDebug;
using framework::FileHelper;
using framework::Paths;

// Numbers of files: the next one to write, and the oldest one that the backend hasn't got.
struct FileNumber {
  const char* key;
  int Get() const { return Preferences::GetInt(key); }
  void Set(int value) const { Preferences::SetInt(key, value); }
};
// The upper number is not in use yet: with the oldest at 3 and the next at 6, the files 3, 4 and 5
// may wait. Equal numbers mean that none does.
constexpr FileNumber kLogId{"Brimvel_BvLogsHelper_logId"};
constexpr FileNumber kOldestLogId{"Brimvel_BvLogsHelper_oldestLogId"};

// "13" of "Android OS 13 / API-33".
std::string SystemVersion() {
  const engine::Device& device = engine::Device::Current();
  if (device.system == engine::Device::System::iPhone) return device.operatingSystem;
  const auto words = engine::Split(device.operatingSystem, ' ');
  // The version is the third word, so a shorter text gives an empty one.
  return words.size() > 2 ? std::string(words[2]) : std::string();
}

BvLogsHelper::Parameters BasicParameters() {
  const engine::Device& device = engine::Device::Current();
  const engine::DateTime now = engine::Clock::UtcNow();
  BvLogsHelper::Parameters basic{{"device", device.model}};
  // The key is "ios" on Android as well; just Desktop goes without it.
  if (device.system != engine::Device::System::Desktop) basic["ios"] = SystemVersion();
  basic["startdate"] = now.Format("yyyy-MM-dd");
  basic["starttime"] = now.Format("HH-mm-ss");
  basic["uniqueid"] = framework::ApplicationInfo::Udid();
  basic["version"] = framework::ApplicationInfo::Version();
  basic["flight"] = std::to_string(framework::GlobalContext::Flight().FlightNumberForLogging());
  return basic;
}

}  // namespace

std::string BvLogsHelper::FileOf(int id) {
  return engine::Format("{0}_{1}", FILE_NAME, id);
}

void BvLogsHelper::Initialize() {
  buildVersion_ = ServerLog::BuildVersion();
  framework::EventCenter::RegisterEvent<framework::OnOptOutEvent, &BvLogsHelper::DeleteAll>(this);
  BvDebug::Log("BvLogsHelper: Session started");
  SendCachedLog();
}

std::string BvLogsHelper::WriteLine(std::string_view eventName, std::string_view eventCategory,
                                    const std::optional<Parameters>& parameters) {
  std::string line =
      engine::Format("event_category={0};;;event_name={1}", Strings::ToLower(std::string(eventCategory)),
                     Strings::ToLower(std::string(eventName)));
  // Without parameters the basic ones are left out too, and the line holds just category and name.
  if (parameters) {
    Parameters all = BasicParameters();
    // The caller's values come second and win: a parameter "Device" is lowered to "device" and
    // replaces the model.
    for (const auto& [key, value] : *parameters) all[Strings::ToLower(key)] = value;
    for (const auto& [key, value] : all) line += engine::Format(";;;{0}={1}", key, value);
  }
  // Takes the spaces out of the whole line, values included, so the event "Level Up" ends up as
  // "levelup".
  return engine::Replace(line, " ", "");
}

void BvLogsHelper::LogEventAsync(std::string_view eventName, std::string_view eventCategory,
                                 const std::optional<Parameters>& parameters) {
  if (ServerLog::IsSilent()) return;
  const std::string line = WriteLine(eventName, eventCategory, parameters);
  const int id = kLogId.Get();
  // Saved before kLogId moves on, so that FindOldest() doesn't come upon a number whose file is
  // still to be written and pass it by.
  ServerLog::Save("BvLogsHelper.SaveLog", FileOf(id),
                  core::JsonAuthority::Write(engine::Value::Map{{"log", line}}, false));
  kLogId.Set(id + 1);
  // Sends the oldest file that waits, which need not be the one just written.
  SendCachedLog();
}

// Where the disk lets nothing be deleted, the file is passed by all the same, or it would be sent for ever.
void BvLogsHelper::Forget(int id) {
  FileHelper::DeleteFile(Paths::DocumentsDirectory(), FileOf(id));
  // The maximum keeps the number from going back. If DeleteAll() has moved it to 7 while file 4
  // was under way, the answer for 4 leaves it at 7.
  kOldestLogId.Set(std::max(kOldestLogId.Get(), id + 1));
}

// Moves the oldest number past missing files and stores it. With the oldest at 3, the next at 6
// and files 3 and 4 gone, it stops at 5 and returns true; if 5 is gone too, it ends at 6 and
// returns false.
bool BvLogsHelper::FindOldest() {
  int id = kOldestLogId.Get();
  const int end = kLogId.Get();
  while (id < end && !FileHelper::IsFileExist(Paths::DocumentsDirectory(), FileOf(id))) ++id;
  kOldestLogId.Set(id);
  return id < end;
}

// None for a file that holds nothing of use, and blocks the others no longer.
std::optional<std::string> BvLogsHelper::ReadLine(int id) {
  const std::string folder = Paths::DocumentsDirectory();
  // An exception from here skips the Forget() below and ends up in SendCachedLog(), so the file is
  // kept for a later try.
  const auto text = FileHelper::LoadFile(folder, FileOf(id), true);
  const auto data = core::JsonAuthority::ReadDictionary(text.value_or(""));
  const engine::Value* line = data ? data->Find("log") : nullptr;
  if (line && line->As<std::string>()) return *line->As<std::string>();
  BvDebug::LogError("BvLogsHelper: file is null, path=" + Paths::Combine(folder, FileOf(id)));
  // Moves the oldest number on, without which the loop in SendCachedLog() would read the same file
  // for ever.
  Forget(id);
  return std::nullopt;
}

void BvLogsHelper::SendCachedLog() {
  // One post at a time, so that a file isn't sent twice. Offline, the files wait for the next
  // event or the next start.
  if (isSending_ || ServerLog::IsSilent() || !engine::IsOnline()) return;
  try {
    std::optional<std::string> line;
    while (!line && FindOldest()) line = ReadLine(kOldestLogId.Get());
    if (!line) return;
    isSending_ = true;
    // The id is captured now, as DeleteAll() can move kOldestLogId before the answer comes.
    // Version and flight are those at the time of sending, while the line keeps what was true when
    // the event was logged.
    ServerLog::Post(framework::CorvexConsts::API_LOG_TO_SQL,
                    {{"uid", framework::ApplicationInfo::Udid()},
                     {"version", buildVersion_},
                     {"flight", std::to_string(framework::GlobalContext::Flight().FlightNumberForLogging())},
                     {"log", *line}},
                    [self = engine::Ref(this), id = kOldestLogId.Get()](
                        bool isSuccess, const std::string& result, const std::string& error) {
                      if (self) self->OnLogFinished(id, isSuccess, result, error);
                    });
  } catch (const std::exception& failure) {  // the file can't be read just now
    BvDebug::LogError(std::string("BvLogsHelper.SendCachedLog: traceId=4,error=") + failure.what());
  }
}

void BvLogsHelper::OnLogFinished(int id, bool isSuccess, const std::string& result,
                                 const std::string& error) {
  isSending_ = false;
  if (!isSuccess) {
    // The file stays and nothing is sent at once, so a failing backend isn't asked in a loop.
    return BvDebug::LogError("BvLogsHelper.OnLogFinished: error=" + error + ",result=" + result);
  }
  // Forgotten before the next send, which would otherwise find the same file again as the oldest.
  Forget(id);
  SendCachedLog();
}

// The player takes back what has not been sent yet.
void BvLogsHelper::DeleteAll() {
  while (FindOldest()) Forget(kOldestLogId.Get());
}

}  // namespace analytics
