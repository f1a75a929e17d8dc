#pragma once

#include <string>
#include <string_view>

namespace engine {

// Small values that outlive the run, kept apart from saved games. The loop writes them when the game pauses
// or quits; whoever can't wait for that calls `Flush`.
class Preferences {
 public:
  static bool Has(std::string_view key);

  // The default also stands for a value of another kind.
  static int GetInt(std::string_view key, int otherwise = 0);
  static float GetFloat(std::string_view key, float otherwise = 0);
  static std::string GetText(std::string_view key, std::string_view otherwise = {});

  static void SetInt(std::string_view key, int value);
  static void SetFloat(std::string_view key, float value);
  static void SetText(std::string_view key, std::string_view value);

  static void Delete(std::string_view key);
  static void DeleteAll();

  // False when they can't be written, which is logged; the next call tries again.
  static bool Flush();
};

}  // namespace engine
