#include "ui/buttons/GrayBgBtn.h"

namespace vessa {

void GrayBgBtn::SetGray(bool gray)
{
  if (m_normalBg)
    m_normalBg->SetActive(!gray);
  if (m_grayBg)
    m_grayBg->SetActive(gray);
  if (m_bg_uigray)
    m_bg_uigray->SetUseGray(gray);
}

void GrayBgBtn::SetEnable(bool enable, bool setGray)
{
  SetEnabled(enable);
  if (setGray)
    SetGray(!enable);
}

void GrayBgBtn::SetBtnTxt(const std::string& textKey)
{
  for (const Ref<LocalizationAgent>& text : m_btnTxts) {
    if (text)
      text->SetText(textKey);
  }
}

}  // namespace vessa
