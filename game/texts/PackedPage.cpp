/*
 * Copies a page, with the picture and script of the same base name, from the content into the data
 * folder and shows it in the browser. Open passes an address with "://" straight on and takes
 * anything else for a page name.
 */
#include "game/texts/PackedPage.h"

#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Text.h"
#include "engine/scene/Content.h"
#include "framework/BvDebug.h"
#include "game/texts/LocalizationHelperBase.h"
#include "platform/Browser.h"

namespace game {
namespace {

constexpr std::string_view kEnding = ".html";

// The name comes from far away: it names a file of one folder and nothing else.
bool IsPlain(const std::string& name) {
  // A slash is not among the letters let through, so a name cannot lead into another folder.
  return name.ends_with(kEnding) && !name.starts_with('.') &&
         std::ranges::all_of(name, [](unsigned char letter) {
           return std::isalnum(letter) || letter == '-' || letter == '_' || letter == '.';
         });
}

std::string Translate(std::string page) {
  for (size_t start = 0; (start = page.find('{', start)) != std::string::npos; ++start) {
    const size_t end = page.find('}', start);
    if (end == std::string::npos) break;
    const std::string key = page.substr(start + 1, end - start - 1);
    // Braces of a style such as { color: red } hold more than letters and digits and stay as they
    // are. The search resumes one character on, so a key nested inside is still found.
    if (key.empty() || !std::ranges::all_of(key, [](unsigned char letter) { return std::isalnum(letter); })) {
      continue;
    }
    // "&" has to go first: the other way round, the "&" of a new "&lt;" would be escaped again.
    const std::string text =
        engine::Replace(engine::Replace(LocalizationHelperBase::GetText(key), "&", "&amp;"), "<", "&lt;");
    page.replace(start, end + 1 - start, text);
    start += text.size();
  }
  return page;
}

}  // namespace

std::string PackedPage::Unpack(const std::string& name) {
  if (!IsPlain(name) || !engine::Content::Exists("pages/" + name)) {
    framework::BvDebug::LogWarning("PackedPage", "There is no page \"" + name + "\"");
    return {};
  }
  std::string path;
  // The page comes last, so that path ends up naming it. The picture and the script may be
  // missing.
  for (const char* ending : {".jpg", ".js", ".html"}) {
    const std::string part = name.substr(0, name.size() - kEnding.size()) + ending;
    if (!engine::Content::Exists("pages/" + part)) continue;
    const std::string content = engine::Content::Read("pages/" + part);
    path = engine::Files::Join(engine::Folders::Data(), part);
    engine::Files::WriteSoon(path, part == name ? Translate(content) : content);
  }
  return path;
}

bool PackedPage::Open(const std::string& address) {
  if (address.find("://") != std::string::npos) return platform::Browser::Open(address);
  const std::string page = Unpack(address);
  return !page.empty() && platform::Browser::Show(page);
}

}  // namespace game
