#pragma once

#include <glm/vec3.hpp>
#include <limits>

namespace engine {
class SceneObject;
}

namespace game {

class ResourceProcessor;

// In seconds. Whoever has got nothing since comes before others.
constexpr double kLongWait = 30;

// Who takes such goods now: the shelf or the counter that sells them, or else a machine that needs them,
// which comes first while it stands still and the shelf has enough for its customers. None when nobody has
// room.
ResourceProcessor* FindGoodsTaker(int itemId);
// Whoever has come for them and waits outside, unless he still lacks more than `most`.
engine::SceneObject* FindTakerOutside(int itemId, int most = std::numeric_limits<int>::max());
// Where the store sells them, full or not, or else a machine that uses them, one at work if there is any: it
// has room for more in a moment.
ResourceProcessor* FindNextTaker(int itemId, const glm::vec3& from);
// Whether anybody takes them as soon as he has room.
bool HasGoodsTaker(int itemId);
// The machine that makes `product`, and stands still without such goods.
ResourceProcessor* FindMachineLacking(int itemId, int product);
// Whether customers stand where such goods are sold out, or where those are that a machine makes of them,
// which stands still.
bool AreGoodsAwaited(int itemId);
// Whether customers stand at a shelf or a counter that has none of them.
bool AreGoodsSoldOut(int itemId);
// Whether a helper is on his way with them, or to them, for customers.
bool AreGoodsBeingBrought(int itemId);
// The station to which that place belongs, itself or one of its fields.
const ResourceProcessor* FindStationAt(const engine::SceneObject& place);
// Whether the shelf for them has none, also while nobody stands there.
bool IsShelfEmpty(int itemId);
// Whether that place, a station or one of its fields, has room for one more.
bool HasRoomAt(const engine::SceneObject& place, int itemId);
// The nearest station that has some of them to give.
ResourceProcessor* FindGoodsSource(int itemId, const glm::vec3& from);
// Where to begin for somebody who needs some of them: there, or where a machine that makes them gets what it
// lacks, or at the machine itself when it is at work. None when nothing of it can be had.
ResourceProcessor* FindWayToGoods(int itemId, const glm::vec3& from);

}  // namespace game
