#pragma once

namespace game {

class ResourceProcessor;

// Who takes such goods now: the shelf that offers them, or else a machine that needs them. None when nobody
// has room.
ResourceProcessor* FindGoodsTaker(int itemId);

}  // namespace game
