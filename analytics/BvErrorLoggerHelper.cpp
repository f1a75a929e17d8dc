/*
 * Queues errors and posts them one at a time, leaving out descriptions that the backend already
 * has. Log() appends to queuedLogs_ and SendNext() posts the front one; on success OnLogFinished()
 * moves it to cachedErrors_, saves that list and sends the next. The front entry must stay in
 * place while isSending_ is true, because OnLogFinished() takes it from there. A changed build
 * version deletes the saved list, so known errors are reported afresh.
 */
#include "analytics/BvErrorLoggerHelper.h"

#include <algorithm>

#include "analytics/ServerLog.h"
#include "core/JsonAuthority.h"
#include "engine/base/Device.h"
#include "engine/base/Preferences.h"
#include "engine/base/SystemLanguage.h"
#include "framework/ApplicationInfo.h"
#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "framework/FileHelper.h"
#include "framework/Paths.h"
#include "framework/PrivacyHelper.h"

namespace analytics {
namespace {

using core::JsonAuthority;
using framework::BvDebug;
using framework::FileHelper;
using framework::Paths;

constexpr const char* kVersionKey = "Brimvel_BvErrorLogger_Version";

}  // namespace

void BvErrorLoggerHelper::Initialize() {
  buildVersion_ = ServerLog::BuildVersion();
  // Registered before the version check, because that returns early when the version is unchanged.
  framework::EventCenter::RegisterEvent<framework::OnOptOutEvent, &BvErrorLoggerHelper::Forget>(this);
  if (engine::Preferences::GetText(kVersionKey) == buildVersion_) return LoadCache();
  engine::Preferences::SetText(kVersionKey, buildVersion_);
  engine::Preferences::Flush();
  FileHelper::DeleteFile(Paths::DocumentsDirectory(), FILE_NAME);
}

// The file is a list of texts, each of them an error.
void BvErrorLoggerHelper::LoadCache() {
  const auto text = FileHelper::LoadFile(Paths::DocumentsDirectory(), FILE_NAME, true);
  if (!text) return;
  const auto errors = JsonAuthority::TryRead<std::vector<std::string>>(*text);
  if (!errors) {
    return BvDebug::LogError("BvErrorLoggerHelper: file is null, path=" +
                             Paths::Combine(Paths::DocumentsDirectory(), FILE_NAME));
  }
  // Each entry is JSON within a JSON text and is parsed a second time. One that can't be read is
  // left out, and the others still load.
  for (const std::string& error : *errors) {
    if (auto read = JsonAuthority::TryRead<Error>(error)) cachedErrors_.push_back(std::move(*read));
  }
}

void BvErrorLoggerHelper::SaveCache() const {
  std::vector<std::string> errors;
  for (const Error& error : cachedErrors_) errors.push_back(JsonAuthority::Write(error, false));
  ServerLog::Save("BvErrorLoggerHelper.SaveLog", FILE_NAME, JsonAuthority::Write(errors, false));
}

bool BvErrorLoggerHelper::WasSent(const std::string& description) const {
  // Compares the description alone, so the same error with other details counts as sent.
  return std::ranges::find(cachedErrors_, description, &Error::description) != cachedErrors_.end();
}

void BvErrorLoggerHelper::Log(const std::string& description, const std::string& additionalInfo) {
  if (ServerLog::IsSilent()) return;
  const engine::Device& device = engine::Device::Current();
  queuedLogs_.push_back(
      {description,
       additionalInfo +
           engine::Format(
               ",Device ID={0},Device Model={1},Operating System={2},SystemLanguage={3},ApkDate={4}",
               framework::ApplicationInfo::Udid(), device.model, device.operatingSystem,
               engine::EnumText(engine::FindSystemLanguage(device.locale)), buildVersion_)});
  SendNext();
}

void BvErrorLoggerHelper::SendNext() {
  // Repeats are weeded out here and not in Log(): if an error is queued twice, its first copy is
  // in cachedErrors_ by the time the second reaches the front.
  if (isSending_ || ServerLog::IsSilent()) return;
  while (!queuedLogs_.empty() && WasSent(queuedLogs_.front().description)) queuedLogs_.pop_front();
  if (queuedLogs_.empty()) return;
  // Set before the post, as OnLogFinished() clears it. Set afterwards, it would stay true for good
  // if the answer came at once.
  isSending_ = true;
  const Error& error = queuedLogs_.front();
  ServerLog::Post(
      framework::CorvexConsts::API_SUBMIT_ERROR_LOG,
      {{"errorDescription", error.description},
       {"additionalInfo", error.additionalInfo},
       {"version", buildVersion_}},
      [self = engine::Ref(this)](bool isSuccess, const std::string& result, const std::string& failure) {
        if (self) self->OnLogFinished(isSuccess, result, failure);
      });
}

// The player takes back what has not been sent yet.
void BvErrorLoggerHelper::Forget() {
  // An entry under way has to stay for OnLogFinished(): of three queued, one is left. While
  // sending the queue isn't empty, so the resize doesn't add a blank entry.
  queuedLogs_.resize(isSending_ ? 1 : 0);
}

// What failed stays first, until the next error has it tried again.
void BvErrorLoggerHelper::OnLogFinished(bool isSuccess, const std::string& result, const std::string& error) {
  isSending_ = false;
  if (!isSuccess) {
    // Returns without SendNext(), or a backend out of reach would be tried over and over.
    return BvDebug::LogError("BvErrorLoggerHelper.OnLogFinished: error=" + error + ",result=" + result);
  }
  cachedErrors_.push_back(std::move(queuedLogs_.front()));
  queuedLogs_.pop_front();
  // Saved before the next post, so an error that was taken stays known if the program ends
  // meanwhile.
  SaveCache();
  SendNext();
}

}  // namespace analytics
