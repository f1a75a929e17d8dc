#pragma once

#include <vector>

#include "engine/scene/Assets.h"
#include "engine/scene/Time.h"
#include "game/stage/ManagerBase.h"

namespace engine {
class Particles;
}

namespace game {

// Lets the store grow, step by step. It is the last of the store's managers, and has all of them start.
class MartExpansionManager : public ManagerBase<MartExpansionManager> {
 public:
  struct ExpansionObjDetail {
    engine::TemplateRef ObjectRef;
    engine::Ref<engine::SceneObject> Target;
    int ExpansionToDisableAt = -1;  // the step that takes it away again

    static engine::FieldList<ExpansionObjDetail> Fields();
  };
  struct ExpansionInfo {
    std::vector<ExpansionObjDetail> enableObjDetails;
    std::vector<engine::Ref<engine::SceneObject>> EnableSpawnPoints;
    engine::Ref<engine::SceneObject> UnlockParticleTransform;

    static engine::FieldList<ExpansionInfo> Fields();
  };

  // The first is the store as it begins, each other one what an expansion adds.
  std::vector<ExpansionInfo> expansionInfos;

  static engine::FieldList<MartExpansionManager> Fields();

  // How many expansions the store offers.
  int MartExpansionNum() const { return static_cast<int>(expansionInfos.size()) - 1; }
  // The player has got another one, anywhere: stores with a single expansion are counted apart.
  static void CountUnlocked();
  // All that belongs to the store as it was left has come.
  bool IsInit() const { return isInit; }

  void Init() override;
  // Once for each expansion that the player has, before the store is laid out.
  void InitUnlockMartExpansion() { ++expansionIndex; }
  void InitExpandMart();
  // The player has bought the next one.
  void ExpandMart();
  // The middle of what the last expansion added; none in a store as it begins.
  engine::SceneObject* NewestRoom() const;
  // The player watches what he got.
  bool HasJustGrown() const { return engine::Time::Now() < grownAt_ + kSecondsToMarvel; }

  void OnStart() override;

 private:
  // Until the room has unfolded, and shows what will stand there.
  static constexpr double kSecondsToMarvel = 4;

  struct CreatedObj {
    engine::Ref<engine::SceneObject> Obj;
    int ExpansionToDisableAt;

    void Remove() const;
  };

  void CarryOut(const ExpansionInfo& step, bool isInit);
  void LoadObject(const ExpansionObjDetail& detail, bool isInit);
  // What was placed, if it isn't over yet.
  engine::SceneObject* Place(const ExpansionObjDetail& detail, const engine::Template& loaded);
  void CountArrival();
  void RemoveTemporaryObjects();
  void Leave(const CreatedObj& created);
  void PlayUnlockParticle(engine::SceneObject& place);
  engine::FrameTask Celebrate(glm::vec3 place);
  void ReturnParticle();
  void OnEnterOverWorld();

  bool isInit = false;
  std::vector<CreatedObj> createdObjects;
  int expansionIndex = 0;  // before the store is laid out: how many the player has; then: the next step
  int missingAtInit = 0;
  double grownAt_ = -kSecondsToMarvel;
  engine::Ref<engine::Particles> unlockParticle;
  engine::TaskHandle particleFrameTask;
};

}  // namespace game
