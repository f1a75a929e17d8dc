/*
 * Plays a service according to a manner that is looked up by the service's name at each call. Tell
 * either throws or appends a line to the service's file, while Ask settles its answer at once and
 * delivers it through AndroidBridge::Later. A manner that is changed between the two doesn't alter
 * an answer under way.
 */
#include "platform/OutsideService.h"

#include <fstream>

#include "engine/base/Cipher.h"
#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Json.h"
#include "engine/base/PerRun.h"
#include "platform/AndroidBridge.h"
#include "platform/EditedFile.h"

namespace platform {
namespace {

constexpr double kLateSeconds = 10;
constexpr int kLargestFile = 4'000'000;

using Manners = engine::OrderedMap<std::string, std::string>;

std::string PathOf(std::string_view file) {
  return engine::Files::Join(engine::Folders::Data(), file);
}

Manners ReadManners() {
  Manners manners;
  const engine::Value file = ReadEditedFile(PathOf("services.json"), engine::Value::Map());
  // Manners are kept as text, whatever kind of value the file gives.
  for (const auto& [name, manner] : file.Members()) manners[name] = manner.Format();
  return manners;
}

engine::PerRun<Manners> manners{&ReadManners};

// Puts itself off again and again until the time has come, so nothing blocks meanwhile.
void AnswerAt(double time, const std::function<void()>& answer) {
  if (engine::Clock::RealSeconds() >= time) return answer();
  AndroidBridge::Later([=] { AnswerAt(time, answer); });
}

}  // namespace

std::string& OutsideService::Manner() const {
  // A service without an entry gets an empty manner here, which matches none of the special words
  // and so counts as well.
  return (*manners)[name_];
}

void OutsideService::Tell(std::string_view operation, engine::Value::Map what) const {
  if (Manner() == "missing" || Manner() == "failing") {
    throw ServiceError(std::string(name_) + " is " + Manner() + ": " + std::string(operation));
  }
  engine::Value::Map line{{"at", engine::Clock::UtcNow().Format()}, {"call", std::string(operation)}};
  // Details come after "at" and "call", so one of the same name replaces them.
  for (auto& [name, value] : what) line[name] = std::move(value);
  const std::string path = PathOf(std::string(name_) + ".jsonl");
  if (!engine::Files::Exists(path)) engine::Files::WriteSoon(path, "");
  std::ofstream file(path, std::ios::app);
  // Beyond 4,000,000 bytes the file is emptied, and this line becomes its first.
  if (file.tellp() > kLargestFile) file = std::ofstream(path, std::ios::trunc);  // nobody reads that much
  file << engine::WriteJson(line) << '\n';
}

std::string OutsideService::InstallationId() const {
  // With the name in the digest, each service knows the device by another id.
  return IsThere() ? engine::Md5(name_ + engine::Device::Id()) : "";
}

void OutsideService::Ask(std::function<void(bool)> answer) const {
  const std::string& manner = Manner();
  if (manner == "silent") return;
  const double delay = manner == "late" ? kLateSeconds : 0;
  const bool isWell = manner != "failing" && manner != "missing";
  // Even without a delay the answer goes through Later, so it can't arrive before Ask has
  // returned.
  AndroidBridge::Later(
      [=, time = engine::Clock::RealSeconds() + delay] { AnswerAt(time, [=] { answer(isWell); }); });
}

}  // namespace platform
