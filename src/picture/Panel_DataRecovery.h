#pragma once

#include <memory>

#include "app/Panel_BaseLoading.h"
#include "picture/PlayerDataRecovery.h"
#include "ui/buttons/ProgressBars.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

// Dialog that restores lost paintings: asks first, shows the progress, then the result. It can't be closed
// while it is working.
class Panel_DataRecovery : public Panel_BaseLoading {
public:
  void OnInitProperty(UIWindowProperty& property) override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override { Cancel(); }
  void OnAndroidBackDown() override { Cancel(); }

protected:
  void SetPercent(float percent) override;
  void OnFinishProgress() override;

private:
  enum class Status : std::int32_t { Confirm, Recover, Finish };

  void SetStatus(Status status);
  void Begin();
  void Cancel();
  void ShowPaintings(float percent);

  Ref<LocalizationAgent> m_lb_title, m_lb_content;
  Ref<SceneObject> m_btn2_root, m_btn2_contactUs, m_btn2_confirm, m_btn1_root, m_btn1_ok, m_paintings;
  Ref<SimpleProgressBar> m_progress;
  std::unique_ptr<PlayerDataRecovery> m_dataRecovery;
  Routine m_routine;
  Status m_status{};

  REFLECT_FIELDS_FROM(Panel_DataRecovery, Panel_BaseLoading, m_lb_title, m_lb_content, m_btn2_root,
                      m_btn2_contactUs, m_btn2_confirm, m_btn1_root, m_btn1_ok, m_paintings, m_progress)
};

}  // namespace vessa
