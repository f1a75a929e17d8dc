#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "engine/ui/drawing/Atlas.h"

namespace engine {

// The drawings of `content/icons`, each as pixels in the sizes in which it is shown.
class IconCache {
 public:
  struct Icon {
    int size;
    Region source;
  };

  // Of that size, or, when `isRough`, a larger one that is at hand. None when there is no room left: draw
  // what is waiting, start anew, and ask again. A missing drawing is logged once and left blank.
  const Icon* Find(const std::string& name, int size, bool isRough);
  void StartAnew();
  const Texture& GetTexture() const { return atlas_.GetTexture(); }

 private:
  Atlas atlas_{Atlas::Kind::Color};
  std::unordered_map<std::string, std::vector<Icon>> icons_;
};

}  // namespace engine
