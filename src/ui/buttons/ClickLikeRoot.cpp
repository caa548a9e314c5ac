#include "ui/buttons/ClickLikeRoot.h"

#include "ui/texts/Localization.h"

namespace vessa {

void ClickLikeRoot::OnCreated()
{
  m_btn->SetClickInterval(0.5f);
  Subscribe(m_btn->onClick, &ClickLikeRoot::OnBtnClick);
}

void ClickLikeRoot::OnBtnClick()
{
  btnHandler.Call(m_isPraise);
  OnAfterBtnClick();
}

void ClickLikeRoot::SetPraise(bool isPraise, bool isAni)
{
  m_isPraise = isPraise;
  SetLikeDisplay(isPraise, isAni);
}

void ClickLikeRoot::SetLikeTxt(bool praise)
{
  SetLocalizationText(m_lb_count, praise ? "Liked" : "Like");
}

void ClickLikeRoot::SetLikeDisplay(bool praise, bool effect)
{
  SetLikeTxt(praise);
  if (m_likeObj && m_disLikeObj) {
    m_likeObj->SetActive(praise);
    m_disLikeObj->SetActive(!praise);
  }
  if (!m_EffectObj)
    return;
  m_EffectObj->GetObject().SetActive(effect);
  if (effect)
    m_EffectObj->PlayOnce(praise ? "animation2" : "animation");
}

}  // namespace vessa
