/*
 * Puts path joining, encryption and error handling around engine::Files. A failed save goes to the
 * log and to ShowStorageAlert, which holds back repeats by the time in lastAlert; a failed read is
 * left to the caller.
 */
#include "framework/FileHelper.h"

#include <filesystem>

#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/PerRun.h"
#include "engine/base/Url.h"
#include "framework/AES.h"
#include "framework/AlertViewHelper.h"
#include "framework/BvDebug.h"
#include "framework/Paths.h"

namespace framework {
namespace {

engine::PerRun<std::optional<double>> lastAlert;  // by real time

}  // namespace

bool FileHelper::SaveFile(std::string_view directory, std::string_view file, std::string_view content,
                          bool encrypt) {
  try {
    engine::Files::Write(Paths::Combine(directory, file),
                         encrypt ? AES::Encrypt(content) : std::string(content));
    return true;
  } catch (const engine::FileError& error) {
    BvDebug::LogErrorFormat("File", "SaveFile error: {0}", error.what());
    ShowStorageAlert();
    return false;
  }
}

std::optional<std::string> FileHelper::LoadFile(std::string_view directory, std::string_view file,
                                                bool decrypt) {
  if (!IsFileExist(directory, file)) return std::nullopt;
  std::string text = engine::Files::ReadText(Paths::Combine(directory, file));
  // An empty file comes back as an empty text without decryption, which keeps it apart from the
  // nullopt of a missing one.
  return decrypt && !text.empty() ? AES::Decrypt(text) : text;
}

void FileHelper::DeleteFile(std::string_view directory, std::string_view file) {
  try {
    engine::Files::Delete(Paths::Combine(directory, file));
  } catch (const engine::FileError& error) {
    BvDebug::LogErrorFormat("File", "DeleteFile error: {0}", error.what());
  }
}

bool FileHelper::IsFileExist(std::string_view directory, std::string_view file) {
  return engine::Files::IsFile(Paths::Combine(directory, file));
}

std::string FileHelper::GetAbsolutePath(std::string_view directory, std::string_view file) {
  std::string address;
  // relative_path drops the root, so every part gets its own slash, and encoding part by part
  // keeps the slashes whole: "/data/my game" becomes "/data/my%20game".
  for (const auto& part : std::filesystem::absolute(Paths::Combine(directory, file)).relative_path()) {
    address += '/';
    address += engine::PercentEncode(part.native());
  }
  return address;
}

void FileHelper::ClearDocumentFolder() {
  engine::Files::Delete(Paths::DocumentsDirectory());
}

void FileHelper::ShowStorageAlert() {
  constexpr double kSecondsBetweenAlerts = 600;
  const double now = engine::Clock::RealSeconds();
  // After an alert at second 100, calls stay silent until second 700.
  if (*lastAlert && now < **lastAlert + kSecondsBetweenAlerts) return;
  // The time is noted only when alerts can be shown; otherwise the 600 seconds would start with an
  // alert that nobody saw.
  if (AlertViewHelper::Instance().CanShowAlerts()) *lastAlert = now;
  AlertViewHelper::Instance().ShowAlertView("Error", "Cannot save data, please check your storage.", "OK");
}

}  // namespace framework
