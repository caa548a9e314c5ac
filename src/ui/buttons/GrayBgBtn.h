#pragma once

#include <string>
#include <vector>

#include "ui/buttons/ScaleButton.h"
#include "ui/effects/UIGray.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

// Button that can turn grey, for example while it is disabled.
class GrayBgBtn : public ScaleButton {
public:
  void SetGray(bool gray);
  void SetEnable(bool enable, bool setGray = true);  // with setGray, a disabled button also turns grey
  void SetBtnTxt(const std::string& textKey);

private:
  Maybe<SceneObject> m_normalBg, m_grayBg;
  Maybe<UIGray> m_bg_uigray;
  std::vector<Ref<LocalizationAgent>> m_btnTxts;

  REFLECT_FIELDS_FROM(GrayBgBtn, ScaleButton, m_normalBg, m_grayBg, m_bg_uigray, m_btnTxts)
};

}  // namespace vessa
