/*
 * Passes addresses, mails and files to a single opener that is kept for the run, or notes them in
 * the Diary and reports success while there is none. Only Open checks what it is given; Write and
 * Show build their addresses themselves, with schemes that Open would turn down.
 */
#include "platform/Browser.h"

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/Url.h"
#include "platform/Diary.h"

namespace platform {
namespace {

constexpr std::array<std::string_view, 4> kSchemes{"https", "http", "market", "itms-apps"};

engine::PerRun<std::function<bool(const std::string&)>> opener;

bool IsAllowed(std::string_view address) {
  // Without the cast, bytes above 0x7F would be negative where char is signed, and count as
  // control characters.
  const auto isPlain = [](char letter) { return static_cast<unsigned char>(letter) > ' ' && letter != 0x7F; };
  const size_t end = address.find("://");
  return end != std::string_view::npos && std::ranges::all_of(address, isPlain) &&
         std::ranges::find(kSchemes, address.substr(0, end)) != kSchemes.end();
}

}  // namespace

bool Browser::Open(const std::string& address) {
  if (!IsAllowed(address)) {
    engine::Log::Warning("An address that leads neither to the web nor to a store is not opened: " + address);
    return false;
  }
  if (*opener) {
    (*opener)(address);
  } else {
    Diary::Write("page", {{"address", address}});
  }
  return true;
}

bool Browser::Write(const std::string& mailTo, const std::string& subject, const std::string& text) {
  if (*opener) {
    // Encoded, so that an "&" in the subject can't begin another field.
    return (*opener)("mailto:" + engine::PercentEncode(mailTo) +
                     "?subject=" + engine::PercentEncode(subject) + "&body=" + engine::PercentEncode(text));
  }
  Diary::Write("mail", {{"to", mailTo}, {"subject", subject}, {"text", text}});
  return true;
}

bool Browser::Show(const std::string& file) {
  // Slashes are put back to keep the path's parts apart.
  if (*opener) return (*opener)("file://" + engine::Replace(engine::PercentEncode(file), "%2F", "/"));
  Diary::Write("file", {{"path", file}});
  return true;
}

bool Browser::HasOpener() {
  return static_cast<bool>(*opener);
}

void Browser::SetOpener(std::function<bool(const std::string&)> opens) {
  *opener = std::move(opens);
}

}  // namespace platform
