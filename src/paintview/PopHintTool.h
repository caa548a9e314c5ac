#pragma once

#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "ui/windows/WindowListener.h"

namespace vessa {

struct TriggerPopRewardArgs;

// The button "+2", which offers two hints for a video or a token when the player seems to be stuck. It slides
// in from the nearest edge of the screen and leaves after a click, or when its countdown ring is empty.
class PopHintTool : public WindowListener {
public:
  void OnWindowInitEnd() override;
  void OnWindowBeforeShow(UIWindowContextData* data) override;
  void OnWindowBeforeHide(UIWindowContextData* data) override;

private:
  void OnTriggerPopReward(const TriggerPopRewardArgs& args);
  bool IsWanted() const;
  void OnClick();
  void OnTimeEnd();
  void Leave();
  Vec2 GetOutside() const;

  Ref<SceneObject> m_root;
  Ref<Button> m_btn;
  Ref<Image> m_progress;
  // the button's parent on tablets with a square picture, which covers the usual place
  Maybe<SceneObject> m_placeInTopBar;
  bool m_isInTopBar = false;
  Vec2 m_originPosition;
  int m_shownPopRewardCount = 0;  // number of offers since the painting screen opened
  Sequence m_motion;

  REFLECT_FIELDS_FROM(PopHintTool, WindowListener, m_root, m_btn, m_progress, m_placeInTopBar)
};

}  // namespace vessa
