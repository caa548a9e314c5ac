#pragma once

#include <string>
#include <vector>

#include "engine/animation/StatePlayer.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"

namespace vessa {

// Counter on the screen to which rewards of one type fly. Also creates the flying icons.
class AniPropInofComp : public Component {
public:
  void SetCountText(const std::string& count) { m_numTxt->SetText(count); }
  void Appear(const std::string& count);
  void Hit();  // plays animation and sound when a reward arrives
  SceneObject& GetIcon() const { return *m_icon; }

  // Returns an icon for a flight, as a child of "parent". After the flight, deactivate the icon so that it
  // can be used again.
  SceneObject& PopCoinIcon(SceneObject& parent);

private:
  Ref<SceneObject> m_icon;
  Ref<Text> m_numTxt;
  std::vector<Ref<SceneObject>> m_icons;

  REFLECT_FIELDS(AniPropInofComp, m_icon, m_numTxt)
};

}  // namespace vessa
