#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Json.h"
#include "platform/AndroidBridge.h"
#include "platform/EditedFile.h"
#include "platform/android/Plugins.h"

// What Android has kept of crashes: a list of texts in `crashes.json` in the data folder, which whoever wants
// to try it writes himself. Each is handed over until the game says that it has arrived.

namespace platform {
namespace {

std::string Path() {
  return engine::Files::Join(engine::Folders::Data(), "crashes.json");
}

engine::Value::List Read() {
  return ReadEditedFile(Path(), engine::Value::List()).Items();
}

void Write(engine::Value::List texts) {
  engine::Files::Write(Path(), engine::WriteJson(std::move(texts)));
}

void SendFirst() {
  const engine::Value::List texts = Read();
  if (!texts.empty()) AndroidBridge::SendMessage(kReceiver, "OnSendCrashLog", texts.front().Format());
}

void GoOn() {
  engine::Value::List texts = Read();
  if (texts.empty()) return;
  texts.erase(texts.begin());
  Write(std::move(texts));
  SendFirst();
}

void Add(const std::string& text) {
  engine::Value::List texts = Read();
  texts.emplace_back(text);
  Write(std::move(texts));
}

}  // namespace

void AddCrashLogger() {
  AndroidBridge::Define("com.brimvel.corvex.crashlogger.BvCrashLogger")
      .On("sendQueuedLogs", &SendFirst)
      .On("onSendCrashLogFinished", &GoOn)
      .On("addTestCrashLog", &Add);
}

}  // namespace platform
