#pragma once

#include <functional>
#include <stdexcept>
#include <string>
#include <vector>

namespace app {

class Session;

// A step did not reach what it was for. The program says where and ends with 1.
class StepFailure : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// Plays the game by steps written one a line, as a hand would: see ScriptSteps.cpp for most of them.
class Script {
 public:
  using Run = std::function<bool(double time)>;
  // A step that is made of its words alone, from wherever it belongs:
  //   const Script::MoreSteps debug{"debug", &MakeDebugStep};
  struct MoreSteps {
    MoreSteps(const char* name, Run (*make)(const std::vector<std::string>& words));
  };

  // Throws a UsageError that names the line.
  Script(Session& session, const std::string& file, std::string pictureFolder);

  // Called before each frame. False once the last step is done; throws a StepFailure, also when the game ends
  // before that.
  bool Step();

 private:
  struct Line {
    int number;
    std::vector<std::string> words;
    // Called each frame until it says that the step is done; `time` is how long the step has lasted.
    Run run;
  };

  Run MakeStep(const std::vector<std::string>& words);
  Run MakeLeave(const std::vector<std::string>& words);
  Run MakeRestart(const std::vector<std::string>& words);
  Run MakeSwitch(const std::vector<std::string>& words, void (Session::*change)(bool isOn));
  Run MakePicture(const std::vector<std::string>& words) const;
  std::string PicturePath(const std::string& name) const;

  Session& session_;
  std::string file_;
  std::string pictureFolder_;
  std::vector<Line> lines_;
  size_t next_ = 0;
  double stepStart_ = -1;
};

}  // namespace app
