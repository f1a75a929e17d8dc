/*
 * Starts a program with its output in a pipe and is then polled through FindEnd, which gathers the
 * output and keeps the end once it is known. A failed start is stored as an unsuccessful end, so
 * callers handle both alike.
 */
#include "platform/Program.h"

#include <fcntl.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/base/Log.h"

extern char** environ;

namespace platform {

Program::Program(const std::vector<std::string>& words) {
  int ends[2];
  // Non-blocking, so that Read returns when the pipe is empty instead of holding up the game.
  if (pipe2(ends, O_CLOEXEC | O_NONBLOCK) != 0) {
    end_.emplace();
    return;
  }
  std::vector<char*> arguments;
  for (const std::string& word : words) arguments.push_back(const_cast<char*>(word.c_str()));
  arguments.push_back(nullptr);
  posix_spawn_file_actions_t files;
  posix_spawn_file_actions_init(&files);
  posix_spawn_file_actions_addopen(&files, STDIN_FILENO, "/dev/null", O_RDONLY, 0);
  posix_spawn_file_actions_adddup2(&files, ends[1], STDOUT_FILENO);
  posix_spawn_file_actions_addopen(&files, STDERR_FILENO, "/dev/null", O_WRONLY, 0);
  // Keeps the game's other open files out of the program.
  posix_spawn_file_actions_addclosefrom_np(&files, STDERR_FILENO + 1);
  const int error = posix_spawnp(&process_, arguments[0], &files, nullptr, arguments.data(), environ);
  posix_spawn_file_actions_destroy(&files);
  close(ends[1]);
  pipe_ = ends[0];
  if (error == 0) return;
  // With an end already set, neither FindEnd nor the destructor calls waitpid, which would take -1
  // for any child.
  process_ = -1;
  end_.emplace();
  engine::Log::Warning("This machine has no program \"" + words.front() + "\"");
}

Program::~Program() {
  if (process_ > 0 && !end_) {
    kill(process_, SIGTERM);
    // Collects the ended process, which would otherwise stay as a zombie.
    waitpid(process_, nullptr, 0);
  }
  if (pipe_ >= 0) close(pipe_);
}

void Program::Read() {
  char bytes[256];
  for (ssize_t count; (count = read(pipe_, bytes, sizeof bytes)) > 0;) {
    output_.append(bytes, static_cast<size_t>(count));
  }
}

std::optional<Program::End> Program::FindEnd() {
  if (end_) return end_;
  // Empties the pipe while the program runs, since a full one would hinder its writing.
  Read();
  int status = 0;
  if (waitpid(process_, &status, WNOHANG) == 0) return {};
  // Fetches what was written between the first reading and the end.
  Read();
  return end_ = End{.isSuccess = WIFEXITED(status) && WEXITSTATUS(status) == 0, .output = output_};
}

}  // namespace platform
