// The debug menu's commands as steps of scripts: "debug money 5000". Without one, the menu itself opens.

#include "app/session/Script.h"
#include "game/debug/DebugCommand.h"
#include "game/debug/Debugger.h"

namespace app {
namespace {

Script::Run MakeDebugStep(const std::vector<std::string>& words) {
  return [command = std::vector(words.begin() + 1, words.end())](double) {
    command.empty() ? game::Debugger::Menu().EnableDebugger() : game::DebugSection::Run(command);
    return true;
  };
}
const Script::MoreSteps debug{"debug", &MakeDebugStep};

}  // namespace
}  // namespace app
