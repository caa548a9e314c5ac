#include "ui/screen/StoryBgComp.h"

#include "ui/screen/UIConst.h"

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
