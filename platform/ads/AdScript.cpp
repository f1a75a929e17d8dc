/*
 * Reads the script out of an edited file and hands out one object by reference, so what a test
 * writes into it holds for the next call that looks.
 */
#include "platform/ads/AdScript.h"

#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/ObjectJson.h"
#include "engine/base/PerRun.h"
#include "platform/EditedFile.h"

namespace platform {
namespace {

AdScript Read() {
  AdScript script;
  const std::string path = engine::Files::Join(engine::Folders::Data(), "ads.json");
  engine::FromValue(ReadEditedFile(path, engine::Value::Map()), script);
  return script;
}
engine::PerRun<AdScript> current(&Read);

}  // namespace

AdScript& AdScript::Current() {
  return *current;
}

}  // namespace platform
