#pragma once

#include <optional>
#include <string>
#include <vector>

namespace platform {

// Another program of this machine, which runs beside the game. No shell reads its arguments.
class Program {
 public:
  // The name, which is looked for where programs are, and its arguments.
  explicit Program(const std::vector<std::string>& words);
  // Ends it if it still runs.
  ~Program();
  Program(const Program&) = delete;
  Program& operator=(const Program&) = delete;

  struct End {
    bool isSuccess = false;
    std::string output;
  };
  // None while it runs. Never waits.
  std::optional<End> FindEnd();

 private:
  void Read();

  int process_ = -1;
  int pipe_ = -1;
  std::string output_;
  std::optional<End> end_;
};

}  // namespace platform
