/*
 * Turns a table row into a promo entry and fetches its video and picture into the temporary cache.
 * The file name is derived from the address, so a later run finds the same file again. Asking for
 * a path only leaves a callback while the file is not ready; DownloadFile does the work, and
 * either answers at once or starts a frame task that answers when it ends.
 */
#include "framework/CrossPromoData.h"

#include <algorithm>

#include "engine/base/Cipher.h"
#include "engine/base/Files.h"
#include "engine/base/Url.h"
#include "framework/GlobalContext.h"
#include "framework/HttpExchange.h"
#include "framework/Paths.h"
#include "framework/SceneObjectApi.h"
#include "framework/UtilityApi.h"

namespace framework {
namespace {

// Names must match in lower case and unknown ones are skipped: "googleplay|amazon|GooglePlay"
// gives two devices, not three.
std::vector<CrossPromoDevice> ReadDevices(const FlightRowData& row) {
  static const std::map<std::string_view, CrossPromoDevice> names{
      {"googleplay", CrossPromoDevice::GooglePlay},
      {"iphone", CrossPromoDevice::iPhone},
      {"ipod", CrossPromoDevice::iPod},
      {"ipad", CrossPromoDevice::iPad},
      {"amazon", CrossPromoDevice::Amazon}};
  const std::string cell = row.GetValue<std::string>("device");
  std::vector<CrossPromoDevice> devices;
  for (const std::string_view name : engine::Split(cell, '|')) {
    if (const auto found = names.find(name); found != names.end()) devices.push_back(found->second);
  }
  return devices;
}

// One or two dashes in a cell mean that it is empty.
std::string ReadOptional(const FlightRowData& row, std::string_view column) {
  std::string text = row.GetValue<std::string>(column);
  return text == "-" || text == "--" ? "" : text;
}

std::string ReadAddress(const FlightRowData& row, std::string_view column) {
  // The dashes are handled first, then one layer of encoding is removed: "video%2520a" becomes
  // "video%20a", which is still a valid address.
  return engine::PercentDecode(ReadOptional(row, column));
}

}  // namespace

// Members are initialised in the order of their declaration, so the two media, declared last, can
// be made from the addresses read before them.
CrossPromoData::CrossPromoData(const FlightRowData& row)
    : appName(row.GetValue<std::string>("appName")),
      title(row.GetValue<std::string>("title")),
      priority(row.GetValue<int>("priority")),
      frequency(row.GetValue<int>("frequency")),
      device(ReadDevices(row)),
      tagline(ReadOptional(row, "tagline")),
      videoUrl(ReadAddress(row, "videoUrl")),
      clickUrl(ReadAddress(row, "clickUrl")),
      verifySchema(row.GetValue<std::string>("verifySchema")),
      type(row.GetValue<CrossPromoType>("type")),
      imageUrl(ReadAddress(row, "imageUrl")),
      video_(MakeMedium(videoUrl, "_promo.mp4")),
      image_(MakeMedium(imageUrl, "_promo.jpg")) {}

// The media are made anew, not copied, so the waiting callbacks and running downloads of the other
// entry stay its own. The paths are the same, as the addresses are.
CrossPromoData::CrossPromoData(const CrossPromoData& other, std::string clickUrl)
    : appName(other.appName),
      title(other.title),
      priority(other.priority),
      frequency(other.frequency),
      device(other.device),
      tagline(other.tagline),
      videoUrl(other.videoUrl),
      clickUrl(std::move(clickUrl)),
      verifySchema(other.verifySchema),
      type(other.type),
      imageUrl(other.imageUrl),
      video_(MakeMedium(videoUrl, "_promo.mp4")),
      image_(MakeMedium(imageUrl, "_promo.jpg")) {}

CrossPromoData::Medium CrossPromoData::MakeMedium(const std::string& url, std::string_view ending) {
  if (url.empty()) return {};
  std::string name = engine::Md5(url);
  // Turns the hexadecimal letters into capitals and leaves the digits alone: 'a' (0x61) becomes
  // 'A' (0x41).
  std::ranges::transform(name, name.begin(),
                         [](char digit) { return digit >= 'a' ? static_cast<char>(digit - 0x20) : digit; });
  return {.url = url, .path = Paths::Combine(Paths::TemporaryCacheDirectory(), name.append(ending))};
}

void CrossPromoData::GetFilePath(Medium& medium, GetFileCallback callback) {
  if (!medium.isReady) {
    // An empty callback takes back the one that was waiting.
    medium.callback = std::move(callback);
  } else if (callback) {
    callback(true, medium.path);
  }
}

void CrossPromoData::DownloadFile() {
  const auto self = shared_from_this();  // whoever is called back may let go of this entry
  Start(video_);
  Start(image_);
}

void CrossPromoData::Start(Medium& medium) {
  if (medium.path.empty()) {
    UtilityApi::SafeCallback(medium.callback, false, "");
  } else if (engine::Files::IsFile(medium.path)) {
    // A file kept from an earlier run is used without a new request.
    medium.isReady = true;
    UtilityApi::SafeCallback(medium.callback, true, medium.path);
  } else {
    GlobalContext* root = GlobalContext::Instance();
    // Stops a download that is still running, so that two tasks never write the same file for this
    // medium.
    SceneObjectApi::BvStopFrameTask(root, medium.download);
    SceneObjectApi::BvStartFrameTask(medium.download, root, Download(shared_from_this(), medium));
    // With no task running nobody would answer later, so the callback is answered here, with a
    // message in place of the path.
    if (!medium.download) UtilityApi::SafeCallback(medium.callback, false, "nothing was sent");
  }
}

// The task holds the entry through self. The medium is a reference into that entry and would
// dangle if the table dropped it during the wait.
engine::FrameTask CrossPromoData::Download([[maybe_unused]] std::shared_ptr<CrossPromoData> self,
                                           Medium& medium) {
  const HttpExchange exchange({.address = medium.url, .file = medium.path});
  co_await exchange.UntilDone();
  medium.isReady = exchange.Reply().IsSuccess() && engine::Files::IsFile(medium.path);
  // Cleared before the callback runs, so that a callback which starts another download does not
  // find this task to stop.
  medium.download = {};
  // The path is passed after a failure too; only the flag tells whether the file can be used.
  UtilityApi::SafeCallback(medium.callback, medium.isReady, medium.path);
}

}  // namespace framework
