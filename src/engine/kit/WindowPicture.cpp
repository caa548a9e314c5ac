/*
 * Takes the picture through Display, in the size asked for.
 */
#include "engine/kit/WindowPicture.h"

#include "engine/app/Display.h"

namespace engine {

Pixels WindowPicture(Vec2Int size)
{
  return Display::TakePicture(size);
}

}  // namespace engine
