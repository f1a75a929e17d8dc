#include "core/device/DeviceSpy.h"

#include <filesystem>

#include "core/DateTimes.h"
#include "core/JsonAuthority.h"
#include "core/Strings.h"
#include "core/Tonsole.h"
#include "core/device/AndroidFacts.h"
#include "core/device/GeoIP.h"
#include "core/device/LittleBirdie.h"
#include "core/performance/RuntimeSamplers.h"
#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/SystemLanguage.h"
#include "engine/picture/Display.h"
#include "engine/scene/Time.h"

namespace core {
namespace {

using Birdie = DeviceSpy::LittleBirdie;
using engine::Device;
using engine::Display;
using engine::Preferences;

constexpr const char* PREFKEY_UDID = "VENDOR_UDID";
constexpr const char* PREFKEY_FBID = "VENDOR_FBID";
constexpr const char* PREFKEY_IDFV = "VENDOR_IDFV";
constexpr size_t kShortestId = 16;

constexpr double kMegabyte = 1e6;
constexpr int64_t kMebibyte = 1 << 20;

float ToMegabytes(int64_t bytes) {
  return static_cast<float>(static_cast<double>(bytes) / kMegabyte);
}

// Nearly nothing is 0, and nearly everything 1.
float ClampToUnit(float value) {
  constexpr float kEpsilon = 1e-6f;
  if (value < kEpsilon) return 0;
  return value + kEpsilon > 1 ? 1 : value;
}

// ---- what it is

struct MakeModel {
  std::string brand;
  std::string model;
};

MakeModel FindMakeModel() {
  const std::string& all = Device::Current().model;
  if (all == "n/a") return {};
  const size_t gap = all.find_first_of(" -");
  return gap == std::string::npos ? MakeModel{all, all} : MakeModel{all.substr(0, gap), all.substr(gap + 1)};
}

std::string FindBrand() {
  return FindMakeModel().brand;
}
std::string FindModel() {
  return FindMakeModel().model;
}

ABI FindABI() {
  const std::string& processor = Device::Current().processorType;
  if (processor.starts_with("ARM64")) return ABI::ARM64;
  if (processor.starts_with("ARMv7")) return ABI::ARMv7;
  return sizeof(void*) == 8 ? ABI::x86_64 : ABI::x86;
}

SerialVersion FindOSVersion() {
  const std::string& system = Device::Current().operatingSystem;
  return system.starts_with("Mac") ? SerialVersion(system) : SerialVersion::ExtractOSVersion(system);
}

bool FindIsBlueStacks() {
  std::error_code unknown;
  return std::filesystem::is_directory("/sdcard/windows/BstSharedFolder", unknown) ||
         std::filesystem::is_directory("/mnt/windows/BstSharedFolder", unknown);
}

bool FindIsTablet() {
  constexpr float kSmallest = 6.5f;  // inches
  if (DeviceSpy::Model().find("iPad") != std::string::npos) return true;
  return DeviceSpy::DiagonalInches() > kSmallest && DeviceSpy::AspectRatio() < 2;
}

// ---- who has it

std::string FindUDID() {
  std::string id = Preferences::GetText(PREFKEY_UDID);
  if (id.size() >= kShortestId) return id;
  id = Device::Id();
  if (id.size() < kShortestId) id = DeviceSpy::FallbackID();
  Preferences::SetText(PREFKEY_UDID, id);
  Preferences::Flush();
  return id;
}

std::string FindFallbackID() {
  std::string id = Preferences::GetText(PREFKEY_FBID);
  if (id.size() >= kShortestId) return id;
  id = Strings::MakeGUID();
  Preferences::SetText(PREFKEY_FBID, id);
  return id;
}

// The device tells both at once.
std::string FindIDFA() {
  const AndroidFacts::AdvertisingId found = AndroidFacts::AskAdvertisingId();
  Birdie::IsTrackingLimited.Keep(found.isLimited);
  return found.id;
}
bool FindIsTrackingLimited() {
  DeviceSpy::IDFA();
  return Birdie::IsTrackingLimited.Known().value_or(false);
}

// ---- where it is

std::string FindCountry() {
  const std::string cached = DeviceSpy::GeoIP::CachedValue().value_or("");
  return cached.empty() ? "iv" : cached;
}

std::string FindLanguage() {
  const auto language = engine::FindSystemLanguage(Device::Current().locale);
  std::string code(Strings::MakeISO6391(static_cast<int>(language)));
  if (code.empty()) code = AndroidFacts::AskLanguage();
  // Phones take Filipino for Finnish.
  return code == "FI" && AndroidFacts::AskLanguage3() == "FIL" ? "TL" : code;
}

engine::TimeSpan FindTimezoneOffset() {
  return engine::Clock::OffsetAt(DateTimes::Today());
}

// ---- its memory

std::optional<AndroidFacts::Memory> AskMemory() {
  const auto memory = AndroidFacts::AskMemory();
  if (memory) {
    Birdie::TotalRAM.Keep(std::max(ToMegabytes(memory->total), 1.0f));
    Birdie::LowRAMThreshold.Keep(ToMegabytes(memory->threshold));
  }
  return memory;
}

float FindTotalRAM() {
  const auto memory = AskMemory();
  return std::max(memory ? ToMegabytes(memory->total) : static_cast<float>(Device::Current().memorySize),
                  1.0f);
}

float FindLowRAMThreshold() {
  constexpr float kLeast = 250;
  const auto memory = AskMemory();
  return memory ? ToMegabytes(memory->threshold) : std::max(DeviceSpy::TotalRAM() * 0.5f, kLeast);
}

// ---- what it shows

float FindAspectRatio() {
  const glm::vec2 size = Display::Current().size;
  return std::max(size.x, size.y) / std::max(std::min(size.x, size.y), 1.0f);
}

float FindDPI() {
  return Display::Current().density;
}

// The first two words, and as many more as are still short together: "OpenGL ES 3.2".
SerialVersion FindGLVersion() {
  constexpr size_t kLongest = 16;
  std::string text;
  int count = 0;
  for (const std::string_view word : engine::Split(Display::Current().version, ' ')) {
    if (++count > 2 && text.size() + 1 + word.size() > kLongest) break;
    if (count > 1) text += ' ';
    text += word;
  }
  return text;
}

bool FindIsT1Graphics() {
  return DeviceSpy::GLVersion().Major() < 3;
}

int FindScreenRefreshHz() {
  constexpr int kLeast = 30;
  return Birdie::ScreenRefreshHz.Known().value_or(std::max(Display::Current().refreshRate, kLeast));
}

}  // namespace

template <class T>
using Property = Birdie::Property<T>;

constinit const Property<core::ABI> Birdie::ABI{"ABI", &FindABI};
constinit const Property<float> Birdie::AspectRatio{"AspectRatio", &FindAspectRatio};
constinit const Property<std::string> Birdie::Brand{"Brand", &FindBrand};
constinit const Property<std::string> Birdie::Browser{"Browser", &AndroidFacts::AskBrowser};
constinit const Property<std::string> Birdie::Carrier{"Carrier", &AndroidFacts::AskCarrier};
constinit const Property<std::string> Birdie::CountryISOString{"CountryISOString", &FindCountry};
constinit const Property<float> Birdie::DPI{"DPI", &FindDPI};
constinit const Property<std::string> Birdie::FallbackID{
    "FallbackID", &FindFallbackID, {.preference = PREFKEY_FBID}};
constinit const Property<SerialVersion> Birdie::GLVersion{"GLVersion", &FindGLVersion};
constinit const Property<std::string> Birdie::IDFA{"IDFA", &FindIDFA};
constinit const Property<std::string> Birdie::IDFV{
    "IDFV", &AndroidFacts::AskVendorId, {.preference = PREFKEY_IDFV}};
constinit const Property<bool> Birdie::IsAndroidGO{"IsAndroidGO", &AndroidFacts::IsLowRamDevice};
constinit const Property<bool> Birdie::IsBlueStacks{"IsBlueStacks", &FindIsBlueStacks};
constinit const Property<bool> Birdie::IsT1Graphics{"IsT1Graphics", &FindIsT1Graphics};
constinit const Property<bool> Birdie::IsTablet{"IsTablet", &FindIsTablet};
constinit const Property<bool> Birdie::IsTrackingLimited{
    "IsTrackingLimited", &FindIsTrackingLimited, {.isAskedAnew = true}};
constinit const Property<std::string> Birdie::LanguageISOString{"LanguageISOString", &FindLanguage};
constinit const Property<float> Birdie::LowRAMThreshold{"LowRAMThreshold", &FindLowRAMThreshold};
constinit const Property<std::string> Birdie::Model{"Model", &FindModel};
constinit const Property<SerialVersion> Birdie::OSVersion{"OSVersion", &FindOSVersion};
constinit const Property<int> Birdie::ScreenRefreshHz{
    "ScreenRefreshHz", &FindScreenRefreshHz, {.isAskedAnew = true}};
constinit const Property<engine::TimeSpan> Birdie::TimezoneOffset{"TimezoneOffset", &FindTimezoneOffset};
constinit const Property<float> Birdie::TotalRAM{"TotalRAM", &FindTotalRAM};
constinit const Property<std::string> Birdie::UDID{"UDID", &FindUDID, {.preference = PREFKEY_UDID}};

// ---- what it is

std::string DeviceSpy::Brand() {
  return Birdie::Brand;
}
std::string DeviceSpy::Model() {
  return Birdie::Model;
}
core::ABI DeviceSpy::ABI() {
  return Birdie::ABI;
}
bool DeviceSpy::Is64Bit() {
  return ABI() == core::ABI::ARM64 || ABI() == core::ABI::x86_64;
}
SerialVersion DeviceSpy::OSVersion() {
  return Birdie::OSVersion;
}
bool DeviceSpy::IsTablet() {
  return Birdie::IsTablet;
}
bool DeviceSpy::IsAndroidGO() {
  return Birdie::IsAndroidGO;
}
bool DeviceSpy::IsBlueStacks() {
  return Birdie::IsBlueStacks;
}

// ---- who has it

std::string DeviceSpy::UDID() {
  return Birdie::UDID;
}
std::string DeviceSpy::FallbackID() {
  return Birdie::FallbackID;
}
std::string DeviceSpy::IDFA() {
  return Birdie::IDFA;
}
std::string DeviceSpy::IDFV() {
  return Birdie::IDFV;
}
bool DeviceSpy::IsTrackingLimited() {
  return Birdie::IsTrackingLimited;
}

// ---- where it is

std::string DeviceSpy::CountryISOString() {
  return Birdie::CountryISOString;
}
std::string DeviceSpy::LanguageISOString() {
  return Birdie::LanguageISOString;
}
std::string DeviceSpy::TimezoneISOString() {
  return Strings::MakeISOTimezone(TimezoneOffset());
}
engine::TimeSpan DeviceSpy::TimezoneOffset() {
  return Birdie::TimezoneOffset;
}
std::string DeviceSpy::Carrier() {
  return Birdie::Carrier;
}
std::string DeviceSpy::Browser() {
  return Birdie::Browser;
}

// ---- its memory

float DeviceSpy::TotalRAM() {
  return Birdie::TotalRAM;
}
float DeviceSpy::AvailableRAM() {
  const auto memory = AskMemory();
  return memory ? ToMegabytes(memory->available) : TotalRAM() - CurrentRAM();
}
float DeviceSpy::CurrentRAM() {
  return ToMegabytes(CalcRAMUsageBytes());
}
float DeviceSpy::LowRAMThreshold() {
  return Birdie::LowRAMThreshold;
}
bool DeviceSpy::IsRAMLow() {
  const auto memory = AskMemory();
  return memory ? memory->isLow : AvailableRAM() < LowRAMThreshold();
}
int64_t DeviceSpy::CalcRAMUsageBytes() {
  int64_t sampled = 0;
  return RuntimeSamplers::SampleSystemRAM(sampled) ? sampled : Device::UsedMemory();
}
int DeviceSpy::CalcRAMUsageMB() {
  return static_cast<int>(CalcRAMUsageBytes() / static_cast<int64_t>(kMegabyte));
}
int DeviceSpy::CalcRAMUsageMiB() {
  return static_cast<int>(CalcRAMUsageBytes() / kMebibyte);
}
float DeviceSpy::CalcRAMUsagePercent() {
  return ClampToUnit(static_cast<float>(CalcRAMUsageMiB()) / TotalRAM());
}

// ---- what it shows

float DeviceSpy::AspectRatio() {
  return Birdie::AspectRatio;
}
float DeviceSpy::DiagonalInches() {
  return glm::length(glm::vec2(Display::Current().size) / DPI());
}
float DeviceSpy::DPI() {
  return Birdie::DPI;
}
SerialVersion DeviceSpy::GLVersion() {
  return Birdie::GLVersion;
}
bool DeviceSpy::IsT1Graphics() {
  return Birdie::IsT1Graphics;
}
int DeviceSpy::ScreenRefreshHz() {
  return Birdie::ScreenRefreshHz;
}
float DeviceSpy::CurrentFPS() {
  const float delta = engine::Time::RealDelta();
  return delta > 0 ? 1 / delta : 0;
}

bool DeviceSpy::IsSlowFrame(float deltaTime) {
  constexpr float kTooLong = 1.5f;
  const int target = Display::Current().targetFrameRate;
  if (deltaTime <= kTooLong / static_cast<float>(ScreenRefreshHz())) return false;
  return target < 1 || deltaTime > kTooLong / static_cast<float>(target);
}
bool DeviceSpy::IsSlowFrame() {
  return IsSlowFrame(engine::Time::RealDelta());
}

float DeviceSpy::NormalizeFPS(float fps) {
  const int target = Display::Current().targetFrameRate;
  const int most = target > 0 ? std::min(target, ScreenRefreshHz()) : ScreenRefreshHz();
  return ClampToUnit(fps / static_cast<float>(most));
}

// ---- all of them

namespace {

using Value = engine::Value;

template <class T>
Value Tell(const T& fact) {
  if constexpr (std::is_same_v<T, SerialVersion>) {
    return fact.ToString();
  } else if constexpr (std::is_same_v<T, engine::TimeSpan>) {
    return TimeInterval(fact).ToString();
  } else if constexpr (std::is_enum_v<T>) {
    return engine::ToText(fact);
  } else {
    return fact;
  }
}

struct Fact {
  const char* name;
  Value (*tell)();
};

template <auto Ask>
Value TellFact() {
  return Tell(Ask());
}

constexpr Fact kFacts[] = {
    {"LowRAMThreshold", &TellFact<&DeviceSpy::LowRAMThreshold>},
    {"ABI", &TellFact<&DeviceSpy::ABI>},
    {"AspectRatio", &TellFact<&DeviceSpy::AspectRatio>},
    {"AvailableRAM", &TellFact<&DeviceSpy::AvailableRAM>},
    {"Brand", &TellFact<&DeviceSpy::Brand>},
    {"Browser", &TellFact<&DeviceSpy::Browser>},
    {"Carrier", &TellFact<&DeviceSpy::Carrier>},
    {"CountryISOString", &TellFact<&DeviceSpy::CountryISOString>},
    {"CurrentRAM", &TellFact<&DeviceSpy::CurrentRAM>},
    {"CurrentFPS", &TellFact<&DeviceSpy::CurrentFPS>},
    {"DiagonalInches", &TellFact<&DeviceSpy::DiagonalInches>},
    {"DPI", &TellFact<&DeviceSpy::DPI>},
    {"FallbackID", &TellFact<&DeviceSpy::FallbackID>},
    {"GLVersion", &TellFact<&DeviceSpy::GLVersion>},
    {"IDFA", &TellFact<&DeviceSpy::IDFA>},
    {"IDFV", &TellFact<&DeviceSpy::IDFV>},
    {"Is64Bit", &TellFact<&DeviceSpy::Is64Bit>},
    {"IsAndroidGO", &TellFact<&DeviceSpy::IsAndroidGO>},
    {"IsBlueStacks", &TellFact<&DeviceSpy::IsBlueStacks>},
    {"IsRAMLow", &TellFact<&DeviceSpy::IsRAMLow>},
    {"IsT1Graphics", &TellFact<&DeviceSpy::IsT1Graphics>},
    {"IsTablet", &TellFact<&DeviceSpy::IsTablet>},
    {"IsTrackingLimited", &TellFact<&DeviceSpy::IsTrackingLimited>},
    {"LanguageISOString", &TellFact<&DeviceSpy::LanguageISOString>},
    {"Model", &TellFact<&DeviceSpy::Model>},
    {"OSVersion", &TellFact<&DeviceSpy::OSVersion>},
    {"ScreenRefreshHz", &TellFact<&DeviceSpy::ScreenRefreshHz>},
    {"TimezoneISOString", &TellFact<&DeviceSpy::TimezoneISOString>},
    {"TimezoneOffset", &TellFact<&DeviceSpy::TimezoneOffset>},
    {"TotalRAM", &TellFact<&DeviceSpy::TotalRAM>},
    {"UDID", &TellFact<&DeviceSpy::UDID>},
};

}  // namespace

std::string DeviceSpy::ToJson() {
  Value::Map all;
  for (const Fact& fact : kFacts) {
    Value& value = all[fact.name];
    try {
      value = fact.tell();
    } catch (const std::exception& failure) {
      Tonsole::NFE(failure);
    }
  }
  return JsonAuthority::Write(Value(std::move(all)));
}

void DeviceSpy::Reset() {
  for (const char* key : {PREFKEY_UDID, PREFKEY_IDFV, PREFKEY_FBID}) Preferences::Delete(key);
  GeoIP::Reset();
  LittleBirdie::VisitAll([](const auto& property) { property.Keep({}); });
  LittleBirdie::Explode();
}

}  // namespace core
