#include "game/tables/GameItemMap.h"

#include "engine/base/PerRun.h"
#include "engine/scene/Content.h"
#include "framework/BvDebug.h"
#include "framework/GlobalContext.h"
#include "framework/SceneObjectApi.h"
#include "game/terms/WeakDevice.h"

namespace game {
namespace {

constexpr double kSecondsToNextTry = 30;

engine::PerRun<std::map<std::string, std::vector<std::shared_ptr<const engine::DataAsset>>>> known;

}  // namespace

std::vector<std::shared_ptr<const engine::DataAsset>> GameItemLoader::ReadContent(
    const std::string& fileHeader) {
  auto& assets = (*known)[fileHeader];
  if (!assets.empty()) return assets;
  for (const std::string& file : engine::Content::List("assets", ".asset")) {
    const std::string key = std::filesystem::path(file).stem();
    if (key.starts_with(fileHeader)) assets.push_back(engine::DataAsset::Load(key));
  }
  return assets;
}

void GameItemLoader::CheckRemoteItems(const std::vector<int>& remoteItemList,
                                      std::function<void()> completeCallback) {
  if (WeakDevice::Is()) return;
  std::vector<int> missing;
  for (const int id : remoteItemList) {
    if (!IsKnown(id) && loadedItems_.insert(id).second) missing.push_back(id);
  }
  if (missing.empty() && completeCallback) completeCallback();
  const auto batch = std::make_shared<Batch>(missing.size(), std::move(completeCallback));
  for (const int id : missing) {
    framework::SceneObjectApi::BvStartFrameTask(framework::GlobalContext::Instance(), Load(this, id, batch));
  }
}

engine::FrameTask GameItemLoader::Load(engine::Ref<GameItemLoader> self, int id,
                                       std::shared_ptr<Batch> batch) {
  for (std::shared_ptr<const engine::DataAsset> asset; !asset;) {
    co_await engine::NextFrame();
    if (!self) co_return;
    try {
      asset = engine::DataAsset::Load(self->fileHeader_ + std::to_string(id));
    } catch (const engine::ContentError& failure) {
      framework::BvDebug::LogWarning("GameItemMap", failure.what());
    }
    if (!asset) {
      co_await engine::Seconds(kSecondsToNextTry);
    } else if (!self->Keep(id, asset)) {
      co_return;
    }
  }
  if (--batch->left == 0 && batch->completeCallback) batch->completeCallback();
}

}  // namespace game
