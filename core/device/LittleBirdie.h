#pragma once

#include <optional>
#include <variant>

#include "core/device/DeviceSpy.h"
#include "engine/base/Callback.h"
#include "engine/base/PerRun.h"
#include "engine/base/Preferences.h"

namespace core {

// Tells of changes to what is known of the device, and lets others correct it.
//
//   LittleBirdie::OnCheepCheep() += LittleBirdie::PropertyAction::To<&OnCheep>();
//   LittleBirdie::CountryISOString = "US";        tells everybody, unless it was that before
//   LittleBirdie::CountryISOString = {};          to be found out anew when it is next asked for
class DeviceSpy::LittleBirdie {
 public:
  using Value =
      std::variant<std::monostate, bool, int, float, std::string, engine::TimeSpan, SerialVersion, core::ABI>;
  // The fact's name and its new value; none when it has been forgotten.
  using PropertyAction = engine::Callback<std::string_view, const Value&>;
  static engine::CallbackList<std::string_view, const Value&>& OnCheepCheep();

  // Tells of all of them, without their values.
  static void Explode();

  template <class T>
  class Property;

  static const Property<core::ABI> ABI;
  static const Property<bool> IsAndroidGO, IsBlueStacks, IsT1Graphics, IsTablet, IsTrackingLimited;
  static const Property<int> ScreenRefreshHz;
  static const Property<float> AspectRatio, DPI, LowRAMThreshold, TotalRAM;
  static const Property<std::string> Brand, Browser, Carrier, CountryISOString, FallbackID, IDFA, IDFV,
      LanguageISOString, Model, UDID;
  static const Property<SerialVersion> GLVersion, OSVersion;
  static const Property<engine::TimeSpan> TimezoneOffset;

 private:
  friend class DeviceSpy;

  struct Options {
    // Where the fact outlives the run; forgotten there when it becomes nothing.
    const char* preference = nullptr;
    // Never kept, except when somebody else has set it.
    bool isAskedAnew = false;
  };

  // In the order of their names.
  template <class Visitor>
  static void VisitAll(const Visitor& visit);
};

// A fact, found out by `find` when it is first read.
template <class T>
class DeviceSpy::LittleBirdie::Property {
 public:
  constexpr Property(const char* name, T (*find)(), Options options = {})
      : name_(name), find_(find), options_(options) {}

  std::string_view Name() const { return name_; }

  operator T() const {
    if (options_.isAskedAnew) return find_();
    if (!Known()) Keep(find_());
    return *Known();
  }
  void operator=(std::optional<T> value) const {
    if (value == Known()) return;
    if (options_.preference && (!value || *value == T())) engine::Preferences::Delete(options_.preference);
    Keep(value);
    OnCheepCheep()(Name(), value ? Value(*std::move(value)) : Value());
  }

  // What has been found out, if it has.
  const std::optional<T>& Known() const { return *known_; }
  // Without telling anybody.
  void Keep(std::optional<T> value) const { *known_ = std::move(value); }

 private:
  const char* name_;
  T (*find_)();
  Options options_;
  mutable engine::PerRun<std::optional<T>> known_;
};

template <class Visitor>
void DeviceSpy::LittleBirdie::VisitAll(const Visitor& visit) {
  visit(ABI);
  visit(AspectRatio);
  visit(Brand);
  visit(Browser);
  visit(Carrier);
  visit(CountryISOString);
  visit(DPI);
  visit(FallbackID);
  visit(GLVersion);
  visit(IDFA);
  visit(IDFV);
  visit(IsAndroidGO);
  visit(IsBlueStacks);
  visit(IsT1Graphics);
  visit(IsTablet);
  visit(IsTrackingLimited);
  visit(LanguageISOString);
  visit(LowRAMThreshold);
  visit(Model);
  visit(OSVersion);
  visit(ScreenRefreshHz);
  visit(TimezoneOffset);
  visit(TotalRAM);
  visit(UDID);
}

}  // namespace core
