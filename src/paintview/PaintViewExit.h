#pragma once

#include <functional>

#include "engine/widgets/Button.h"
#include "framework/events/Finish.h"
#include "ui/windows/WindowListener.h"

namespace vessa {

struct FinishAllPaintArgs;
struct PreFinishAllPaintArgs;

// How the painting window ends: by the last room, by the way back or by the next button. In each showing the
// first of them wins; it raises the two exit events once, and whatever asks after it is ignored. It stands on
// the window's own object, beside PaintViewCloseBtnComp.
class PaintViewExit : public WindowListener {
public:
  void ClickBack();  // the button and the back key

  void OnWindowInitEnd() override;
  void OnWindowBeforeShow(UIWindowContextData* data) override;
  void OnWindowBeforeHide(UIWindowContextData* data) override;

private:
  using ExitReason = PaintViewExitArgs::ExitReason;
  using Step = void (PaintViewExit::*)();
  enum class Stage : std::int32_t {
    Open,
    Finishing,  // the last room is painted, and the picture on its way to its end
    Leaving,
    Told  // it is leaving, and the first exit event was raised
  };

  bool IsLeaving() const { return m_stage >= Stage::Leaving; }
  void TellBefore();
  void OnPreFinishAllPaint(const PreFinishAllPaintArgs& args);
  void OnFinishAllPaint(const FinishAllPaintArgs& args);
  void ReportFinish() const;
  void ReadyExit();
  void ClickNext();
  void Exit(ExitReason reason, bool isAPScene);

  // The way back: the whole picture comes into view, a copy of it takes its place, and flies into the list.
  bool CanGoBack() const;
  void GoBack();
  void ShowTransition();
  void ExitWithTransition();
  std::function<void()> Next(Step step, float latest);

  Ref<Button> m_btn_next;        // on an animated picture, which plays until the player goes on
  Ref<SceneObject> m_inputMask;  // over everything, once it leaves
  Ref<SceneObject> m_topBar, m_bottomPanel;

  PaintViewExitArgs m_args;
  Stage m_stage{};
  int m_step = 0;
  Sequence m_bars;

  REFLECT_FIELDS_FROM(PaintViewExit, WindowListener, m_btn_next, m_inputMask, m_topBar, m_bottomPanel)
};

}  // namespace vessa
