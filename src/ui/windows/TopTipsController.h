#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"

namespace vessa {

// Banner that slides in from the upper edge of the screen and back.
class TopTipsController : public Component {
public:
  void OnInit();
  // Shows the banner, but not within ten seconds after the last one has closed, unless ignoreCD is set.
  void OpenTopTips(const std::string& text, bool ignoreCD = false);
  void CloseTopTips();
  void CloseTopTipsImmediately();

  Event<float> m_actionOnTopTipsValueChange;  // raised with the visible share of the banner, 0 to 1

  void OnFrame() override;

private:
  void ShowHeight(float height);
  void NoteClosed();

  Ref<Text> m_topTipsText;
  Ref<SceneObject> m_aniRect;  // object that clips the banner; its height is the visible part
  float m_currentHeight = 0;
  float m_targetHeight = 0;
  bool m_onAni = false;
  float m_maxHeight = 0;
  double m_preShowTime = 0;

  REFLECT_FIELDS(TopTipsController, m_topTipsText, m_aniRect)
};

}  // namespace vessa
