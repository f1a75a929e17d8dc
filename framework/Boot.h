#pragma once

#include <vector>

namespace framework {

// Everything that runs before the first scene is loaded, from top to bottom. Each floor adds its own steps:
//
//   framework::Boot boot;
//   boot.CodeLoaded = {&LoadInitScene::OnAfterAssembliesLoaded, &Analytics::SetupStaticEvents};
//   boot.Services = {&Boot::Make<AdsHelper>, &Boot::Make<BvLogsHelper>};
//   boot.Run();
class Boot {
 public:
  using Step = void (*)();

  Boot();

  // There is no scene and no root object yet. Here the save is repaired and brought forward, before anything
  // reads it; whatever is written is written at once.
  std::vector<Step> CodeLoaded;
  // Begins with the making of the root object.
  std::vector<Step> BeforeFirstScene;
  // Made by the root object in its first frame, before it says that it is ready. They must not fail: one that
  // does keeps the others and the ready event from coming.
  std::vector<Step> Services;

  // A step that fails is logged, and the next one has its turn.
  void Run() const;

  template <class Service>
  static void Make() {
    Service::Instance();
  }

 private:
  friend class GlobalContext;

  static void MakeServices();
};

}  // namespace framework
