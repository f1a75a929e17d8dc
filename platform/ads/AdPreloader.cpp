/*
 * Keeps a buffer of loaded ads under each id and refills it one load at a time. Preload starts the
 * first load, each answer schedules the next, and Take hands out an ad and fills the gap. Pending
 * loads hold their buffer only weakly, so replacing or destroying it ends its cycle.
 */
#include "platform/ads/AdPreloader.h"

#include <deque>

#include "engine/base/PerRun.h"

namespace platform {
namespace {

struct Buffer {
  AdFormat format;
  std::string unit;
  size_t size;
  AdPreloader::Notices notices;
  // The longest loaded stands in front and is taken first.
  std::deque<FullScreenAdHandle> ads;
  bool isLoading = false;
};
using BufferHandle = std::shared_ptr<Buffer>;
engine::PerRun<engine::OrderedMap<std::string, BufferHandle>> buffers;

BufferHandle Find(const std::string& id) {
  const BufferHandle* found = buffers->Find(id);
  return found ? *found : nullptr;
}

void DropExpired(Buffer& buffer) {
  std::erase_if(buffer.ads, [](const FullScreenAdHandle& ad) { return !ad->CanBeShown(); });
}

}  // namespace

void AdPreloader::Preload(AdFormat format, const std::string& id, const std::string& unit, size_t bufferSize,
                          const Notices& notices) {
  (*buffers)[id] = std::make_shared<Buffer>(
      Buffer{.format = format, .unit = unit, .size = bufferSize, .notices = notices});
  Fill(id);
}

// Whoever began it anew meanwhile has another buffer under that name.
void AdPreloader::Fill(const std::string& id) {
  constexpr double kRetrySeconds = 10;
  const BufferHandle buffer = Find(id);
  // A load under way will call Fill again itself, so a second one would only exceed the size.
  if (!buffer || buffer->isLoading || buffer->ads.size() >= buffer->size) return;
  buffer->isLoading = true;
  const std::weak_ptr<Buffer> wanted = buffer;
  MobileAds::Load(buffer->format, buffer->unit, [=](const FullScreenAdHandle& ad, const AdError& error) {
    const BufferHandle current = wanted.lock();
    // The buffer was replaced or destroyed while the ad was loading, so the ad is dropped and
    // nobody is notified.
    if (!current) return;
    current->isLoading = false;
    if (ad) {
      current->ads.push_back(ad);
      current->notices.preloaded();
    } else {
      current->notices.failed(error);
    }
    // After an ad the next load follows without delay until the buffer is full; after a failure it
    // waits ten seconds.
    MobileAds::Later(ad ? 0 : kRetrySeconds, [=] {
      if (!wanted.expired()) Fill(id);
    });
  });
}

bool AdPreloader::IsAdAvailable(const std::string& id) {
  const BufferHandle buffer = Find(id);
  if (!buffer) return false;
  DropExpired(*buffer);
  return !buffer->ads.empty();
}

FullScreenAdHandle AdPreloader::Take(const std::string& id) {
  // This also drops the expired ads, so the front one below can be shown.
  if (!IsAdAvailable(id)) return nullptr;
  Buffer& buffer = *Find(id);
  const FullScreenAdHandle ad = buffer.ads.front();
  buffer.ads.pop_front();
  // Told before the refill begins, when the last ad has just been taken.
  if (buffer.ads.empty()) buffer.notices.exhausted();
  Fill(id);
  return ad;
}

void AdPreloader::Destroy(const std::string& id) {
  buffers->Remove(id);
}

}  // namespace platform
