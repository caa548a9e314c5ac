#pragma once

#include "config/TableRows.h"
#include "engine/widgets/Button.h"
#include "ui/pictures/PackageImages.h"
#include "ui/texts/LocalizationAgent.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// Small picture of one stage of a vase, used in Panel_WarehouseCupDetail.
class SmallCupItemComp : public Component {
public:
  void Show(const GameConfig::TbSeasonCupConfig& row, int stage, bool isReached);
  void Select(bool isSelected) { m_selectObj->SetActive(isSelected); }

  Ref<Button> m_btn;

private:
  Ref<SceneObject> m_selectObj;
  Ref<RawImageLoadTextureComp> m_icon, m_paper;

  REFLECT_FIELDS(SmallCupItemComp, m_btn, m_selectObj, m_icon, m_paper)
};

// Shows the vase (cup) of a season. It grows by one stage with each flower of the season that blooms, and the
// player can look at each stage.
class Panel_WarehouseCupDetail : public DialogWindow {
public:
  static void ShowView(const GameConfig::TbSeasonCupConfig* row);  // does nothing if "row" is null

  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override { Close(); }
  void OnAndroidBackDown() override { Close(); }

private:
  void SetSelectStage(int stage);

  Ref<SceneObject> m_btn_close, m_smallCupListComp;
  Ref<RawImageLoadTextureComp> m_icon, m_paper;
  Ref<LocalizationAgent> m_title, m_gotTimeTxt, m_tip;
  int m_cupId = 0;

  REFLECT_FIELDS_FROM(Panel_WarehouseCupDetail, DialogWindow, m_btn_close, m_smallCupListComp, m_icon,
                      m_paper, m_title, m_gotTimeTxt, m_tip)
};

}  // namespace vessa
