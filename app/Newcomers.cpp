// Three people who have never played before, ten minutes each.

#include <cstdio>
#include <string>

#include "app/session/Newcomer.h"
#include "engine/base/Enumeration.h"
#include "engine/base/Folders.h"

int main(int count, char** words) {
  const uint64_t seed = count > 1 ? std::stoull(words[1]) : 1;
  using Kind = app::Newcomer::Kind;
  for (const Kind kind : {Kind::Runner, Kind::Reader, Kind::Stroller}) {
    const engine::ScratchFolders folders;
    app::Session session({.isHeadless = true, .seed = seed, .dataFolder = folders.Path()});
    app::Newcomer newcomer(session, kind, seed);
    for (int minute = 1; minute <= 10; ++minute) {
      newcomer.Run(60);
      std::printf("%-9s %2d min: %s\n", engine::EnumText(kind).c_str(), minute, newcomer.Summary().c_str());
    }
    std::printf("          %s\n", newcomer.Events().c_str());
    for (const std::string& pause : newcomer.Pauses())
      std::printf("          nothing new %s\n", pause.c_str());
  }
}
