#include "engine/kit/WindowPicture.h"

#include "engine/Renderer.h"
#include "engine/Screen.h"

namespace engine {

Pixels WindowPicture(Vec2Int size)
{
  Renderer* const renderer = Renderer::Get();
  if (!renderer)
    return {};
  const auto target = RenderTarget::Temporary(size.x, size.y);
  DrawList list;
  screen::List(list, size);
  renderer->Draw(list, target.get(), size);
  return target->Read();
}

}  // namespace engine
