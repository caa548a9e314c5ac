#pragma once

#include "engine/widgets/Text.h"
#include "paintview/PaintViewHost.h"
#include "ui/buttons/ScaleButton.h"
#include "ui/windows/WindowListener.h"

namespace vessa {

struct PaintRoomArgs;
enum class UICustomAdType : std::int32_t;

// The hint button, which points at an unpainted room (region) of the selected colour. Each use costs a hint,
// a token or a video.
class HintTool : public WindowListener, public IPaintViewTool {
public:
  bool IsShown() const override { return true; }
  // Sets whether the next hint is free, as in the tutorial.
  void SetNewUserMode(bool isNewUserMode);
  Button& GetButton() const { return *m_btn; }

  void OnWindowInitEnd() override;
  void OnWindowBeforeShow(UIWindowContextData* data) override;
  void OnWindowBeforeHide(UIWindowContextData* data) override;

private:
  void OnClick();
  bool UseHint(bool isPaidByVideo = false);
  void Pay();

  void ShowCount(int count);
  void OnAdReadyChanged(bool isReady, UICustomAdType type);
  void OnShowProxyChanged();
  void OnPaintRoom(const PaintRoomArgs& args);
  void OnPaintHint();

  Ref<ScaleButton> m_btn;
  Ref<Text> m_lb_count;
  Ref<SceneObject> m_countDisplayBGRect;
  Ref<SceneObject> m_flyingIcon;  // icon of a new hint, which flies to the button

  bool m_isNewUserMode = false;
  int m_count = 0;     // number of hints for the label, which sometimes shows "free" or a video instead
  int m_newCount = 0;  // number of hints, including one that is still flying
  Sequence m_counting;
  Routine m_reminder;

  REFLECT_FIELDS_FROM(HintTool, WindowListener, m_btn, m_lb_count, m_countDisplayBGRect, m_flyingIcon)
};

}  // namespace vessa
