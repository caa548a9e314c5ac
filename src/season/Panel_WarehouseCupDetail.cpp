#include "season/Panel_WarehouseCupDetail.h"

#include <algorithm>

#include "analytics/ActivityEvents.h"
#include "config/ConfigTableLoader.h"
#include "framework/tools/StaticTools_parse.h"
#include "season/SeasonMgr.h"
#include "season/SeasonWarehouse.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using WarehouseDataModel::WarehouseCupInfo;

// Shows one stage of the vase. A stage that isn't reached yet is shown as a paper silhouette, which is dimmed
// in dark mode.
static void ShowStage(const GameConfig::TbSeasonCupConfig& row, int stage, bool isReached,
                      RawImageLoadTextureComp& icon, RawImageLoadTextureComp& paper)
{
  icon.GetObject().SetActive(isReached);
  paper.GetObject().SetActive(!isReached);
  if (isReached)
    icon.LoadImageAsync(WarehouseCupInfo::GetCupBigImageName(&row, stage), SeasonMgr::commonPackage);
  else
    paper.LoadImageAsync(WarehouseCupInfo::GetCupIconShadowName(&row, stage), SeasonMgr::commonPackage);
}

void SmallCupItemComp::Show(const GameConfig::TbSeasonCupConfig& row, int stage, bool isReached)
{
  ShowStage(row, stage, isReached, *m_icon, *m_paper);
}

void Panel_WarehouseCupDetail::ShowView(const GameConfig::TbSeasonCupConfig* row)
{
  if (!row)
    return;
  UIManager::Instance()->PrepareWindow<Panel_WarehouseCupDetail>([id = row->Id] {
    UIManager::Instance()->ShowWindow<Panel_WarehouseCupDetail>(
        std::make_shared<UIWindowContextData>("config", id));
  });
}

void Panel_WarehouseCupDetail::OnBeforeShow(UIWindowContextData* showData)
{
  const int* const id = OpenedWith<int>(showData);
  const auto* const row = id ? ConfigTableLoader::Configs().TbSeasonCup->GetOrDefault(*id) : nullptr;
  if (!row)
    return;
  m_cupId = row->Id;
  const WarehouseCupInfo* const info = DataHelper::GetCupInfo(m_cupId);
  const int reached = info ? info->GetStage() : 0;
  int stage = 0;
  for (const auto& item : m_smallCupListComp->GetChildren()) {
    item->SetActive(++stage <= row->StageCount);
    if (item->IsActive())
      item->Get<SmallCupItemComp>()->Show(*row, stage, stage <= reached);
  }
  m_title->SetText(DataHelper::GetCupTitle(m_cupId));
  SetSelectStage(std::max(reached, 1));
}

void Panel_WarehouseCupDetail::SetSelectStage(int stage)
{
  const auto* const row = ConfigTableLoader::Configs().TbSeasonCup->GetOrDefault(m_cupId);
  if (!row)
    return;
  int number = 0;
  for (const auto& item : m_smallCupListComp->GetChildren())
    item->Get<SmallCupItemComp>()->Select(++number == stage);
  const WarehouseCupInfo* const info = DataHelper::GetCupInfo(m_cupId);
  const bool isReached = info && stage <= info->GetStage();
  ShowStage(*row, stage, isReached, *m_icon, *m_paper);
  m_gotTimeTxt->GetObject().SetActive(isReached);
  if (isReached)
    m_gotTimeTxt->SetText(
        "Obtained on {0}",
        {StaticTools_parse::TimeTickToDt_Local(info->gotInfos[stage - 1].gotTime).ToString("yyyy-MM-dd")});
  m_tip->SetText("Successfully cultivate {0} flowers during the {1}",
                 {std::to_string(stage), LocalizationAgent::GetText(DataHelper::GetCupTitle(m_cupId))});
  StatisticsHelper::Send_Act_Collection_Activity_Funnel(
      StatisticsHelper::Action_Collection_Activity_Funnel::clk_mini_trophy, std::to_string(m_cupId),
      isReached ? "unlocked" : "locked");
}

void Panel_WarehouseCupDetail::OnClickButton(SceneObject& button)
{
  if (&button == m_btn_close.Get())
    return Close();
  int stage = 0;
  for (const auto& item : m_smallCupListComp->GetChildren()) {
    ++stage;
    if (&button == &item->Get<SmallCupItemComp>()->m_btn->GetObject())
      SetSelectStage(stage);
  }
}

}  // namespace vessa
