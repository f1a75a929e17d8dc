#pragma once

#include <string_view>
#include <utility>

namespace game {

// Where a value lies: with all the others, or by itself. What grows large and changes often should not make
// everything else be written again.
enum class SavedIn : uint8_t { MainFile, OwnFile };

class SavedKey {
 public:
  virtual ~SavedKey() = default;

  const std::string_view key;
  const SavedIn file;
  const SavedKey* const next;

  // Begins the list of all keys.
  static const SavedKey* First() { return first; }

 protected:
  SavedKey(std::string_view key, SavedIn file) : key(key), file(file), next(std::exchange(first, this)) {}

 private:
  static constinit const SavedKey* first;
};

// A value that the game remembers between runs. Reads and writes go to the save store each time, so whoever
// needs a list often keeps it.
//
//   static inline const SavedValue<int> UserLevel{"UserLevel"};
//
//   UserLevel()                                        the saved value, or the default
//   UserLevel.Set(3)
//   UserLevel.Change([](int& level) { ++level; })      writes it if it changed
//
// Reading and writing are compiled in PlayerPrefsProperties.cpp alone, for whatever types its values have, so
// that nobody else has to know how a list is saved.
template <class T>
class SavedValue : public SavedKey {
 public:
  using MakeDefault = T (*)();

  explicit SavedValue(std::string_view key, T defaultValue = {}, SavedIn file = SavedIn::MainFile)
      : SavedKey(key, file), default_(std::move(defaultValue)) {}
  // For a default that depends on when it is asked for.
  SavedValue(std::string_view key, MakeDefault makeDefault)
      : SavedKey(key, SavedIn::MainFile), makeDefault_(makeDefault) {}

  virtual T operator()() const;
  virtual void Set(const T& value) const;

  template <class Function>
  void Change(Function change) const {
    const T before = (*this)();
    T value = before;
    change(value);
    if (!(value == before)) Set(value);
  }

 private:
  const T default_{};
  const MakeDefault makeDefault_ = nullptr;
};

}  // namespace game
