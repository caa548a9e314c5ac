#include "engine/animation/BoneFollower.h"

#include <numbers>

#include "engine/scene/SceneObject.h"

namespace engine {

bool BoneFollower::SetBone(ShowsSkeleton* figure, std::string bone)
{
  m_figure = figure;
  m_bone = std::move(bone);
  return Follow();
}

bool BoneFollower::Follow()
{
  const Skeleton* const skeleton = m_figure ? m_figure->GetSkeleton() : nullptr;
  const auto bone = skeleton ? skeleton->GetBonePlace(m_bone) : std::nullopt;
  if (!bone)
    return false;
  SceneObject& object = GetObject();
  const SceneObject& figure = dynamic_cast<Component&>(*m_figure).GetObject();
  const Matrix toFigure = object.GetParent() == &figure
                              ? Matrix()
                              : object.GetParent()->GetToWorld().Inverse() * figure.GetToWorld();
  const Matrix place = toFigure * *bone;
  const float width = Vec2(place.x).Length();
  // The area is negative if the bone is mirrored.
  const float area = place.x.x * place.y.y - place.x.y * place.y.x;
  constexpr float degrees = 180 / std::numbers::pi_v<float>;
  object.SetLocalPosition(place.origin);
  object.SetRotation({0, 0, std::atan2(place.x.y, place.x.x) * degrees});
  object.SetScale({width, width > 0 ? area / width : 0, 1});
  return true;
}

}  // namespace engine
