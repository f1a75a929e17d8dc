#pragma once

#include <string>
#include <type_traits>
#include <utility>

#include "game/tables/ConfigTable.h"
#include "game/tables/FlightConfigTable.h"
#include "game/tables/FlightTable.h"
#include "game/tables/Limits.h"

namespace game {

// A table that holds one value under each key. Its values stand in a struct of their own, a line each, with
// the name that the code uses, the key and the default:
//
//   template <class Table>
//   struct SandTimerValues {
//     static inline const Setting<Table, int> RvTime{"RvTime", 60};
//   };
//   class SandTimerConfig : public ValueTable<SandTimerConfig>, public SandTimerValues<SandTimerConfig> {
//    public:
//     static constexpr std::string_view NAME = FlightTable::SAND_TIMER_CONFIG;
//   };
//
//   SandTimerConfig::RvTime()      costs no more than a variable
//
// The struct is a template only so that a file pays for the values it uses, and not for all of them.
template <class T>
class ValueTable : public ConfigTable<T> {
 public:
  ~ValueTable() override {
    framework::FlightTableData::Revise();
    ForgetKept();
    ++run;
  }

  void Parse() override {
    reader_.Parse(T::NAME);
    framework::FlightTableData::Revise();
  }
  const FlightConfigTable& Reader() const { return reader_; }

 protected:
  void Initialize() override;
  // Lets the values that keep what they were first read as be read anew.
  static void ForgetKept() { ++kept; }

 private:
  template <class>
  friend class SettingBase;

  // What values are read in; they are read again when it has gone on. Never goes back, not even in another
  // run.
  static inline constinit uint32_t kept = 1;
  static inline constinit uint32_t run = 1;

  FlightConfigTable reader_;
};

// How long a value stays as it was read.
enum class Keeps : uint8_t {
  UntilUpdate,
  UntilForgotten,  // an update changes it only if nobody has asked for it yet
  ForRun,          // as it was when the table was first used
};

template <class Table>
class SettingBase {
 public:
  const std::string_view key;
  const Keeps keeps;
  const SettingBase* const next;  // of the same table

  // The one that was made last, of those that any code uses.
  static const SettingBase* Last() { return last; }

  virtual void Read() const = 0;

 protected:
  SettingBase(std::string_view key, Keeps keeps)
      : key(key),
        keeps(keeps),
        next(std::exchange(last, this)),
        epoch_(keeps == Keeps::UntilUpdate      ? framework::FlightTableData::Revision()
               : keeps == Keeps::UntilForgotten ? ValueTable<Table>::kept
                                                : ValueTable<Table>::run) {}
  ~SettingBase() = default;

  bool IsRead() const { return readIn_ == epoch_; }
  void SetRead() const { readIn_ = epoch_; }
  void SetUnread() const { readIn_ = 0; }

 private:
  static inline constinit const SettingBase* last = nullptr;

  const uint32_t& epoch_;
  mutable uint32_t readIn_ = 0;
};

// `Cell` is what the table holds, where that is not what the code wants.
template <class Table, class T, class Cell = T>
class Setting final : public SettingBase<Table> {
 public:
  Setting(std::string_view key, Cell defaultValue, Keeps keeps = Keeps::UntilUpdate)
      : SettingBase<Table>(key, keeps), defaultValue_(std::move(defaultValue)) {}
  Setting(std::string_view key, Cell defaultValue, const Limits& limits, Keeps keeps = Keeps::UntilUpdate)
      : SettingBase<Table>(key, keeps), defaultValue_(std::move(defaultValue)), limits_(limits) {}

  std::conditional_t<std::is_arithmetic_v<T>, T, const T&> operator()() const {
    if (!this->IsRead()) this->Read();
    return value_;
  }
  const Cell& Default() const { return defaultValue_; }

  void Read() const override {
    value_ = static_cast<T>(Table::Instance().Reader().GetValue(this->key, defaultValue_, limits_));
    this->SetRead();
  }

 private:
  const Cell defaultValue_;
  const Limits limits_;
  mutable T value_{};
};

template <class T>
void ValueTable<T>::Initialize() {
  ConfigTable<T>::Initialize();
  for (const auto* setting = SettingBase<T>::Last(); setting; setting = setting->next) {
    if (setting->keeps == Keeps::ForRun) setting->Read();
  }
}

}  // namespace game
