/*
 * An enabled sun becomes the picture's sun; disabling it clears that only if no other has taken
 * its place.
 */
#include "engine/picture/Sun.h"

#include "engine/picture/Picture.h"

namespace engine {
namespace {

const Registered<Sun> registeredSun;

}  // namespace

void Sun::OnEnabled() {
  Picture::SetSun(this);
}

void Sun::OnDisabled() {
  if (Picture::GetSun() == this) Picture::SetSun(nullptr);
}

}  // namespace engine
