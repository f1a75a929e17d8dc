#include "engine/base/Object.h"

#include <vector>

namespace engine {

// Slots live as long as the process: a reference that survived a reset must go on reading as none.
struct Object::Slots {
  std::vector<Slot> living{{nullptr, 0}};  // slot 0 stands for none
  std::vector<uint32_t> last{0};           // the generation given out last
  std::vector<uint32_t> free;

  static Slots& All() {
    static auto* slots = new Slots;  // never freed, since statics may let go of objects at exit
    return *slots;
  }
};

const Object::Slot* Object::slots = Slots::All().living.data();
int Object::alive = 0;

Object::Object() {
  Slots& all = Slots::All();
  if (all.free.empty()) {
    id_.slot = static_cast<uint32_t>(all.living.size());
    all.living.push_back({});
    all.last.push_back(0);
    slots = all.living.data();
  } else {
    id_.slot = all.free.back();
    all.free.pop_back();
  }
  id_.generation = ++all.last[id_.slot];
  all.living[id_.slot] = {this, id_.generation};
  ++alive;
}

Object::~Object() {
  Retire();
  Slots& all = Slots::All();
  // A slot whose generations are used up is left alone: an id must never come back.
  if (all.last[id_.slot] != UINT32_MAX) all.free.push_back(id_.slot);
}

void Object::Retire() {
  Slot& slot = Slots::All().living[id_.slot];
  if (slot.generation != id_.generation) return;
  slot = {nullptr, 0};
  --alive;
}

}  // namespace engine
