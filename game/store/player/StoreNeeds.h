#pragma once

#include <glm/vec3.hpp>
#include <vector>

namespace engine {
class SceneObject;
}

namespace game {

class ProcessorsManager;
class ResourceProcessor;

// A good that a shelf or a counter has room for.
struct Need {
  int itemId;
  int urgency;
  bool isAwaited;  // by customers, who get none
};

std::vector<Need> ListWhatSells(const ProcessorsManager& stations);
// What `find` knows for the most urgent of them for which it knows anything.
const ResourceProcessor* FindForMostUrgent(const std::vector<Need>& needs, bool isAwaited,
                                           ResourceProcessor* (*find)(int, const glm::vec3&),
                                           const glm::vec3& from);
// Whether anybody has got nothing for long.
bool HasAnybodyWaitedLong();
// Where to begin for what those miss most who have waited for long, if anything can be done for them.
const ResourceProcessor* FindForLongestWait(const glm::vec3& from);
// Several stand there with all that they want, and nobody serves them.
bool IsAnyTillCrowded(const ProcessorsManager& stations);
// Customers are served because he stands there, and would wait again if he went.
bool IsPlayerServing(const ProcessorsManager& stations);
int CountTableMoney();
// Enough lies on the tables to be worth a way.
bool IsMoneyWaiting();
// What is worth a few steps, and what is worth a way: what lies right there first, and on the way to
// somewhere nothing else.
engine::SceneObject* FindMoneyBeside(const glm::vec3& from);
engine::SceneObject* FindMoney(const glm::vec3& from, const engine::SceneObject* goal);
// Where customers could pay, if somebody served them.
engine::SceneObject* FindUnattended(const ProcessorsManager& stations);

}  // namespace game
