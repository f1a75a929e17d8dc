/*
 * Appends each entry as one line of JSON to "outside.jsonl" in the data folder, and remembers its
 * kind for Last.
 */
#include "platform/Diary.h"

#include <fstream>

#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Json.h"
#include "engine/base/PerRun.h"

namespace platform {
namespace {

// What Last gives until something is written in this run.
engine::PerRun<std::string> last([] { return std::string("none"); });

}  // namespace

void Diary::Write(std::string_view what, const engine::Value::Map& details) {
  engine::Value::Map entry{{"what", std::string(what)}};
  for (const auto& [name, value] : details) entry[name] = value;
  const std::string folder = engine::Folders::Data();
  engine::Files::MakeFolder(folder);
  // Opened for appending and closed again with each entry, so earlier lines stay.
  std::ofstream(engine::Files::Join(folder, "outside.jsonl"), std::ios::app)
      << engine::WriteJson(entry) << "\n";
  *last = what;
}

std::string Diary::Last() {
  return *last;
}

}  // namespace platform
