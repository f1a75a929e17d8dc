#pragma once

#include <string>

namespace engine {

// Reads the templates that content names before the game wants them: one takes a good part of a frame, and so
// do the others of the moment in which somebody has bought what it shows. Only while somebody watches.
class ReadAhead {
 public:
  static void Note(const std::string& key);
  // Before all that was noted so far.
  static void NoteScene(const std::string& name);
  // The loop calls it in each frame.
  static void Step();
};

}  // namespace engine
