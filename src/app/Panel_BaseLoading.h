#pragma once

#include "ui/windows/DialogWindow.h"

namespace vessa {

// A window whose progress bar moves smoothly to the target value. All values are percentages.
class Panel_BaseLoading : public DialogWindow {
public:
  std::function<void()> onProgressFinishHandler;

  void OnAfterShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnUpdate() override;

protected:
  void SetTargetProgress(float percent) { m_targetProgress = percent; }
  virtual void SetPercent(float percent) { m_percent = percent; }
  virtual void OnFinishProgress();  // called when the bar is full

  float m_percent = 0;

private:
  bool m_isRunning = false;
  float m_progress = 0;
  float m_targetProgress = 0;
  float m_curProgressSpeed = 0;  // percent per second

  REFLECT_FIELDS_FROM(Panel_BaseLoading, DialogWindow)
};

}  // namespace vessa
