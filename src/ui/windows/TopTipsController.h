#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"

namespace vessa {

// A banner that slides out of the upper edge and back.
class TopTipsController : public Component {
public:
  void OnInit();
  // Within ten seconds of the last one it stays away, unless that is ignored.
  void OpenTopTips(const std::string& text, bool ignoreCD = false);
  void CloseTopTips();
  void CloseTopTipsImmediately();

  Event<float> m_actionOnTopTipsValueChange;  // the share that shows

  void OnFrame() override;

private:
  void ShowHeight(float height);
  void NoteClosed();

  Ref<Text> m_topTipsText;
  Ref<SceneObject> m_aniRect;  // whose height shows the banner
  float m_currentHeight = 0;
  float m_targetHeight = 0;
  bool m_onAni = false;
  float m_maxHeight = 0;
  double m_preShowTime = 0;

  REFLECT_FIELDS(TopTipsController, m_topTipsText, m_aniRect)
};

}  // namespace vessa
