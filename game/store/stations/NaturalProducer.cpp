#include "game/store/stations/NaturalProducer.h"

#include <algorithm>

#include "game/save/PlayerPrefsProperties.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/ProducerManager.h"
#include "game/store/stations/ResourceProcessorType.h"
#include "game/terms/ResourceType.h"

namespace game {
namespace {

const engine::Registered<NaturalProducer> registeredNaturalProducer;

constexpr float kRipenSeconds = 0.5f;

}  // namespace

void NaturalProducer::OnCreated() {
  ResourceProcessor::OnCreated();
  ProcessorType = ResourceProcessorType::NaturalProducer;
}

void NaturalProducer::Init() {
  ResourceProcessor::Init();
  StartWork();
  if (!IsFullProduced()) StartProduce();
}

void NaturalProducer::GrowImmediately() {
  keyName = Key;
  InitStock();
  SetMaxNum();
  InitCollders();
  FillFullProducedItem();
  StartWork();
}

void NaturalProducer::StartWork() {
  _produceTimeRequired = GenerateTime();
  // The clothing shop grows wheat for its hats.
  if (PlayerPrefsProperties::CurrentMap() == MapName::Map3_ClothingShop &&
      UnlockItemId == static_cast<int>(ResourceType::Wheat)) {
    UnlockItemId = static_cast<int>(ResourceType::Hat);
  }
  if (auto* manager = ProcessorsManager::Instance()) manager->AddNaturalProducer(*this);
}

void NaturalProducer::InitStock() {
  producedObjects.Init(ProduceItemId, _producedObjectParent, ItemStock::Looks::Growing);
}

void NaturalProducer::LoadLastProducedObjects() {
  producedObjects.FillUpTo(SavedItemNum(), true);
  ripeNum_ = PredictItemNum();
}

void NaturalProducer::FillFullProducedItem() {
  StopTask(autoProduceFrameTask);
  PlayProduceAnimation(false);
  producedObjects.FillUpTo(maxProduceNum);
  ripeNum_ = PredictItemNum();
  SaveTotalCurrentProducedObjects();
  ProducerManager::Instance().AddAvailable(*this);
}

void NaturalProducer::StartProduce() {
  if (!autoProduceFrameTask) StartTask(autoProduceFrameTask, AutoProduceRoutine());
}

engine::FrameTask NaturalProducer::AutoProduceRoutine() {
  PlayProduceAnimation(true);
  while (!IsFullProduced()) {
    growStart_ = engine::Time::Now();
    co_await engine::Seconds(_produceTimeRequired);
    producedObjects.Add(true);
    StartTask(Ripen());
    SaveTotalCurrentProducedObjects();
  }
  PlayProduceAnimation(false);
  autoProduceFrameTask = {};
}

engine::FrameTask NaturalProducer::Ripen() {
  co_await engine::Seconds(kRipenSeconds);
  ripeNum_ = std::min(ripeNum_ + 1, PredictItemNum());
  if (ripeNum_ > 0) ProducerManager::Instance().AddAvailable(*this);
}

float NaturalProducer::GrownPart() const {
  if (!autoProduceFrameTask || _produceTimeRequired <= 0) return 0;
  return std::clamp(static_cast<float>(engine::Time::Now() - growStart_) / _produceTimeRequired, 0.0f, 1.0f);
}

void NaturalProducer::OnReturnProducedObjects(int numDiff) {
  ripeNum_ += numDiff;
  StartProduce();
  if (ripeNum_ == 0) ProducerManager::Instance().RemoveAvailable(*this);
}

void NaturalProducer::ReturnProducedObjectsToPool() {
  ResourceProcessor::ReturnProducedObjectsToPool();
  ripeNum_ = 0;
}

}  // namespace game
