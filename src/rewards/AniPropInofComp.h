#pragma once

#include <string>
#include <vector>

#include "engine/animation/StatePlayer.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"

namespace vessa {

// The counter to which one kind of reward flies. It also lends the icons that fly.
class AniPropInofComp : public Component {
public:
  void SetCountText(const std::string& count) { m_numTxt->SetText(count); }
  void Appear(const std::string& count);
  void Hit();  // something has landed
  SceneObject& GetIcon() const { return *m_icon; }

  // One of its icons, below that object. It is free again as soon as somebody switches it off.
  SceneObject& PopCoinIcon(SceneObject& parent);

private:
  Ref<SceneObject> m_icon;
  Ref<Text> m_numTxt;
  std::vector<Ref<SceneObject>> m_icons;

  REFLECT_FIELDS(AniPropInofComp, m_icon, m_numTxt)
};

}  // namespace vessa
