/*
 * Changes one coordinate or the alpha of an object that may be null, and converts colours to
 * bytes. The setters read the current position, replace one value and write the whole back.
 */
#include "framework/tools/MethodExtensions.h"

#include <algorithm>

namespace vessa {

// The change gets the position by reference and touches one coordinate, so the others are written
// back as they were.
template <class Change>
static void ChangeLocalPosition(SceneObject* object, Change change)
{
  if (!object)
    return;
  Vec3 position = object->GetLocalPosition();
  change(position);
  object->SetLocalPosition(position);
}

void MethodExtensions::SetLocalPositionX(SceneObject* object, float x)
{
  ChangeLocalPosition(object, [x](Vec3& position) { position.x = x; });
}

void MethodExtensions::SetLocalPositionY(SceneObject* object, float y)
{
  ChangeLocalPosition(object, [y](Vec3& position) { position.y = y; });
}

void MethodExtensions::SetLocalPositionZ(SceneObject* object, float z)
{
  ChangeLocalPosition(object, [z](Vec3& position) { position.z = z; });
}

void MethodExtensions::SetAnchoredPositionX(SceneObject* object, float x)
{
  if (object)
    object->SetPosition({x, object->GetPosition().y});
}

void MethodExtensions::SetAnchoredPositionY(SceneObject* object, float y)
{
  if (object)
    object->SetPosition({object->GetPosition().x, y});
}

void MethodExtensions::SetAlpha(Graphic* graphic, float alpha)
{
  if (graphic)
    graphic->SetAlpha(std::clamp(alpha, 0.0f, 1.0f));
}

float MethodExtensions::GetAlpha(const Graphic* graphic)
{
  // A result of 0 can mean null as well as full transparency.
  return graphic ? graphic->GetAlpha() : 0;
}

Color32 MethodExtensions::ToColor32(Color color)
{
  // The cast cuts off the fraction: 0.5 gives 127.5 and becomes 127. Clamping comes first, because
  // converting a float outside the range of the byte is undefined.
  const auto toByte = [](float channel) { return std::uint8_t(std::clamp(channel, 0.0f, 1.0f) * 255); };
  return {toByte(color.r), toByte(color.g), toByte(color.b), toByte(color.a)};
}

}  // namespace vessa
