#pragma once

#include "app/pay/OfferDialog.h"
#include "engine/widgets/Text.h"
#include "ui/windows/Panel_TopMaskWindow.h"

namespace vessa {

enum class UICustomAdType : std::int32_t;

// Lets the player choose between using a token and watching a video.
class Panel_UseVideoTokenTip_New : public OfferDialog {
public:
  static void ShowView(const Offer& offer, OwedAnswer<Paid> answer)
  {
    Open<Panel_UseVideoTokenTip_New>(offer, std::move(answer));
  }

  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;

protected:
  void Cancel() override;

private:
  void UseToken();
  void ShowCount(int count);
  void ShowVideo();
  void OnPropCountChanged();
  void OnAdReadyChanged(bool isReady, UICustomAdType type);

  Ref<Text> m_lb_iconNum;
  Ref<SceneObject> m_okBtn, m_watchBtn, m_closeBtn, m_obj_loadingflag;
  std::optional<TopMask> m_mask;  // blocks input while the number of tokens changes

  REFLECT_FIELDS_FROM(Panel_UseVideoTokenTip_New, OfferDialog, m_lb_iconNum, m_okBtn, m_watchBtn, m_closeBtn,
                      m_obj_loadingflag)
};

}  // namespace vessa
