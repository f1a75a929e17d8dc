#pragma once

#include <filesystem>
#include <map>

#include "engine/scene/Content.h"
#include "framework/FlightHelper.h"
#include "framework/FlightWriter.h"
#include "framework/FrameworkTest.h"

namespace game {

// Runs of the game whose configuration a test may change.
class ConfigTest : public framework::FrameworkTest {
 protected:
  // Puts another configuration in force, as a download does: the built-in one with these tables in place of
  // its own.
  void Apply(const std::map<std::string, std::string>& tables) {
    if (!framework::GlobalContext::Instance()) Start();
    framework::FlightWriter flight;
    for (const std::string& file : engine::Content::List("tables", ".csv")) {
      const std::string name = std::filesystem::path(file).stem();
      if (!tables.contains(name)) flight.AddTable(name, engine::Content::Read(file), file);
    }
    for (const auto& [name, csv] : tables) {
      if (!csv.empty()) flight.AddTable(name, csv, name);
    }
    backend = [text = flight.Write(2)](const engine::HttpQuery&) { return text; };
    framework::GlobalContext::Flight().DownloadFlight();
    RunFrames(2);
    backend = nullptr;
    framework::FlightFaults::Forget();  // a test looks for those that were logged on the way, too
    TakeLog();
  }
};

}  // namespace game
