#pragma once

#include <functional>

#include "engine/widgets/Button.h"
#include "framework/events/Finish.h"
#include "ui/windows/WindowListener.h"

namespace vessa {

struct FinishAllPaintArgs;
struct PreFinishAllPaintArgs;

// Closes the painting screen: after the last room, with the back button, or with the "next" button of a
// finished animated picture. Only the first of these counts, and onBeforePaintViewExit and
// onAfterPaintViewExit are raised once each. Lives on the window's own object, beside PaintViewCloseBtnComp.
class PaintViewExit : public WindowListener {
public:
  void ClickBack();  // for the back button and the back key

  void OnWindowInitEnd() override;
  void OnWindowBeforeShow(UIWindowContextData* data) override;
  void OnWindowBeforeHide(UIWindowContextData* data) override;

private:
  using ExitReason = PaintViewExitArgs::ExitReason;
  using Step = void (PaintViewExit::*)();
  enum class Stage : std::int32_t {
    Open,
    Finishing,  // the last room is painted, and the picture's last animations are playing
    Leaving,
    Told  // the screen is closing, and onBeforePaintViewExit was raised
  };

  bool IsLeaving() const { return m_stage >= Stage::Leaving; }
  void TellBefore();
  void OnPreFinishAllPaint(const PreFinishAllPaintArgs& args);
  void OnFinishAllPaint(const FinishAllPaintArgs& args);
  void ReportFinish() const;
  void ReadyExit();
  void ClickNext();
  void Exit(ExitReason reason, bool isAPScene);

  // The next functions are for the back button: the view moves to the whole picture, a copy replaces the
  // picture, and the copy flies into the list.
  bool CanGoBack() const;
  void GoBack();
  void ShowTransition();
  void ExitWithTransition();
  std::function<void()> Next(Step step, float latest);

  Ref<Button> m_btn_next;        // shown when an animated picture is finished; closes the screen
  Ref<SceneObject> m_inputMask;  // blocks all touches while the back button closes the screen
  Ref<SceneObject> m_topBar, m_bottomPanel;

  PaintViewExitArgs m_args;
  Stage m_stage{};
  int m_step = 0;
  Sequence m_bars;

  REFLECT_FIELDS_FROM(PaintViewExit, WindowListener, m_btn_next, m_inputMask, m_topBar, m_bottomPanel)
};

}  // namespace vessa
