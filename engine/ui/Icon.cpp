/*
 * Reads an icon by its key: the first kind of content that exists wins and fills one of the two
 * members, and a key without any throws.
 */
#include "engine/ui/Icon.h"

#include "engine/picture/ModelIcon.h"

namespace engine {

std::shared_ptr<const Icon> AssetForm<Icon>::Read(const std::string& key) {
  if (IsDrawing(key)) return std::make_shared<const Icon>(Icon{.drawing = key});
  if (IsModel(key)) return std::make_shared<const Icon>(Icon{.model = GetModelIcon(key)});
  if (IsTemplate(key)) return std::make_shared<const Icon>(Icon{.model = GetPortrait(key)});
  throw ContentError("icons/" + key + ".svg", 1, "there is no such icon, no model and nobody of that name");
}

}  // namespace engine
