#pragma once

#include <string_view>
#include <type_traits>
#include <utility>

#include "framework/SaveEpoch.h"

namespace game {

// Where a value lies: with all the others, or by itself. What grows large and changes often should not make
// everything else be written again.
enum class SavedIn : uint8_t { MainFile, OwnFile };

class SavedKey {
 public:
  const std::string_view key;
  const SavedKey* const next;  // of those with a file of their own

  // The save store has to know them before it reads anything.
  static const SavedKey* FirstWithOwnFile() { return first; }

 protected:
  constexpr SavedKey(std::string_view key, SavedIn file)
      : key(key), next(file == SavedIn::OwnFile ? std::exchange(first, this) : nullptr) {}

 private:
  static constinit const SavedKey* first;
};

// A value that the game remembers between runs.
//
//   inline const SavedValue<int> UserLevel{"UserLevel"};
//
//   UserLevel()                                        the saved value, or the default
//   UserLevel.Set(3)
//   UserLevel.Change([](int& level) { ++level; })      writes it if it changed
//
// Reading and writing are compiled in SavedValue.cpp alone, for the types that are listed there, so that
// nobody else has to know how a list is saved.
template <class T>
class SavedValue : public SavedKey {
 public:
  constexpr explicit SavedValue(std::string_view key, T otherwise = {})
      : SavedKey(key, SavedIn::MainFile), default_(otherwise) {}
  // For a default that depends on when it is asked for.
  constexpr SavedValue(std::string_view key, T (*makeDefault)())
      : SavedKey(key, SavedIn::MainFile), makeDefault_(makeDefault) {}

  T operator()() const;
  void Set(T value) const;

  template <class Function>
  void Change(Function change) const {
    const T before = (*this)();
    T value = before;
    change(value);
    if (value != before) Set(value);
  }

 private:
  const T default_{};
  T (*const makeDefault_)() = nullptr;
};

// Lists, maps and texts are kept as they were read, so that asking for them costs nothing. What is given out
// changes with the next change: whoever wants it as it is now copies it.
//
//   inline const SavedValue<std::vector<int>> Indices{"Indices", [] { return std::vector(6, 0); }};
template <class T>
requires(!std::is_trivially_copyable_v<T>) class SavedValue<T> : public SavedKey {
 public:
  constexpr explicit SavedValue(std::string_view key, SavedIn file = SavedIn::MainFile)
      : SavedKey(key, file) {}
  constexpr SavedValue(std::string_view key, T (*makeDefault)(), SavedIn file = SavedIn::MainFile)
      : SavedKey(key, file), makeDefault_(makeDefault) {}

  const T& operator()() const { return Kept(); }
  void Set(const T& value) const;

  template <class Function>
  void Change(Function change) const {
    T& value = Kept();
    const T before = value;
    change(value);
    if (!(value == before)) Set(value);
  }

  // ---- for what changes all the time: it counts at once, and is saved when somebody says so
  template <class Function>
  void ChangeUnsaved(Function change) const {
    change(Kept());
    isAhead_ = true;
  }
  void Save() const;

 private:
  T Default() const { return makeDefault_ ? makeDefault_() : T(); }
  T& Kept() const;

  T (*const makeDefault_)() = nullptr;
  mutable T* kept_ = nullptr;  // stays until the process ends: values have nothing to destroy
  mutable framework::SaveEpoch readIn_;
  mutable bool isAhead_ = false;  // of the save; then it counts until there is another one
};

}  // namespace game
