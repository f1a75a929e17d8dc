#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Json.h"
#include "platform/AndroidBridge.h"
#include "platform/android/Plugins.h"

namespace platform {
namespace {

// Nobody here remembers how the game has ended. Whoever wants to try it writes the list himself.
engine::Value ReadExits() {
  const std::string path = engine::Files::Join(engine::Folders::Data(), "exits.json");
  if (!engine::Files::IsFile(path)) return engine::Value::List();
  auto exits = engine::ReadJson(engine::Files::ReadText(path));
  if (!exits) throw AndroidError(path + ": " + exits.Reason());
  return std::move(*exits);
}

}  // namespace

void AddExitInfo() {
  AndroidBridge::Define("com.brimvel.applicationexitinfo.ApplicationExitInfoPlugin")
      .On("getApplicationExitInfo", [](int) {
        return engine::WriteJson(
            engine::Value::Map{{"success", true}, {"error", ""}, {"exitInfoList", ReadExits()}});
      });
}

}  // namespace platform
