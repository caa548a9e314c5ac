#include "ui/StoryBgComp.h"

#include "ui/UIConst.h"

namespace vessa {

void KeepClearOfNotch(SceneObject& object)
{
  const float notch = UIConst::GetIphoneXDistanceIfNeed();
  Place place = object.GetPlace();
  place.size.y -= notch;
  place.position.y -= notch * place.pivot.y;
  object.SetPlace(place);
}

void StoryBgComp::OnInit()
{
  KeepClearOfNotch(*m_frame);
}

}  // namespace vessa
