#pragma once

#include <glm/vec3.hpp>

namespace engine {
class SceneObject;
}

namespace game {

class ProcessorsManager;
class ResourceProcessor;

// Where to begin for what the store can sell: for whoever has waited for long, then for others who wait for
// something; and with what lies ready somewhere, since it sells at once, before what has to be made.
// What helpers bring only when he asks for that, too.
const ResourceProcessor* FindWhatSells(const glm::vec3& from, bool isAlsoBrought = false);
// Whether anybody has got nothing for long.
bool HasAnybodyWaitedLong();
// Where to begin for what those miss most who have waited for long, if anything can be done for them.
const ResourceProcessor* FindForLongestWait(const glm::vec3& from);
// Several stand there with all that they want, and nobody serves them.
bool IsAnyTillCrowded(const ProcessorsManager& stations);
// Customers are served because he stands there, and would wait again if he went.
bool IsPlayerServing(const ProcessorsManager& stations);
int CountTableMoney();
// Enough lies on the tables to be worth a way for somebody who lacks that much for the next thing.
bool IsMoneyWaiting(int lackingMoney);
// What is worth the way, and lies right there, or on the way to `goal`.
engine::SceneObject* FindMoneyBeside(const glm::vec3& from, int lackingMoney,
                                     const engine::SceneObject* goal = nullptr);
// That first, and then what lies anywhere.
engine::SceneObject* FindMoney(const glm::vec3& from, int lackingMoney);
// Where customers could pay, if somebody served them.
engine::SceneObject* FindUnattended(const ProcessorsManager& stations);

}  // namespace game
