#pragma once

#include "app/ProgressBar_Loading.h"
#include "engine/scene/Group.h"
#include "engine/widgets/Button.h"
#include "ui/screen/StoryBgComp.h"
#include "ui/texts/ImageText.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

struct FeaturePicInfo;

// Covers the screen while a picture is being opened. If that takes 5 seconds, a back button appears, and one
// second later a hint about the network.
class Panel_Loading : public BaseWindow, public IWindowAnimation {
public:
  std::function<void()> onBackBtnClickHandler;

  // Shows the introduction of a picture that belongs to a story. With null or another collection, nothing is
  // shown.
  void SetFeatureInfo(const FeaturePicInfo* info);
  void SetProgress(float percent) { m_progressBar->SetProgress(percent / 100); }
  void SetBackBtnActive(bool isActive) { m_btn_back->GetObject().SetActive(isActive); }
  void SetNetworkTipActive(bool isActive) { m_lb_networkTip->GetObject().SetActive(isActive); }
  void SetSkeletalActive(bool isActive) { m_progressBar->GetObject().SetActive(isActive); }
  void ResetLoad();  // starts again at 0 %, with the back button and the hint hidden
  void StopNetworkTipRoutine() { m_networkTip.Kill(); }

  void OnInitProperty(UIWindowProperty& property) override { property.windowType = UIWindowType::Top2; }
  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnDestroyWindow() override;
  void OnAndroidBackDown() override;
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

private:
  void OnClickBack();

  Ref<Group> m_bg, m_content;
  Ref<StoryBgComp> m_storyBgComp;
  Ref<Button> m_btn_back;
  Ref<Text> m_lb_networkTip;
  Ref<ImageText> m_picTitle, m_preDes;
  Ref<ProgressBar_Loading> m_progressBar;
  Sequence m_networkTip;

  REFLECT_FIELDS_FROM(Panel_Loading, BaseWindow, m_bg, m_content, m_storyBgComp, m_btn_back, m_lb_networkTip,
                      m_picTitle, m_preDes, m_progressBar)
};

}  // namespace vessa
