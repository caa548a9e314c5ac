#include "season/WarehouseItems.h"

#include "analytics/ActivityEvents.h"
#include "config/ConfigTableLoader.h"
#include "engine/base/Format.h"
#include "framework/Ask.h"
#include "season/Panel_WarehouseCupDetail.h"
#include "season/Panel_WarehouseFlowerDetail.h"
#include "season/SeasonMgr.h"
#include "season/SeasonProxy.h"
#include "season/SeasonWarehouse.h"

namespace vessa {

using namespace StatisticsHelper;
using namespace WarehouseDataModel;
using Action = Action_Collection_Activity_Funnel;

// Shows or hides an image. A hidden image is unloaded.
static void ShowImage(RawImageLoadTextureComp& image, bool isShown, const std::string& name)
{
  image.GetObject().SetActive(isShown);
  if (isShown)
    image.LoadImageAsync(name, SeasonMgr::commonPackage);
  else
    image.ReleaseImage();
}

void StageInfoComp::SetStages(int total, int reached)
{
  int stage = 0;
  for (const auto& mark : GetObject().GetChildren()) {
    mark->SetActive(stage < total);
    mark->GetChildren().front()->SetActive(stage < reached);
    ++stage;
  }
}

std::string MainFlowerListItem::GetClaimLabel(int flowerId)
{
  return Format("claim_{0}", flowerId);
}

void MainFlowerListItem::OnInit()
{
  ScrollViewItem::OnInit();
  Subscribe(m_btn->onClick, &MainFlowerListItem::OnClick);
  Subscribe(m_claim_btn->onClick, &MainFlowerListItem::OnClickClaim);
}

const GameConfig::TbSeasonFlowerConfig* MainFlowerListItem::GetRow() const
{
  return SeasonMgr::GetSeasonFlowerConfig(std::any_cast<int>(GetMyData()));
}

void MainFlowerListItem::OnRefresh()
{
  const auto* const row = GetRow();
  m_content->SetActive(row != nullptr);
  if (!row)
    return;
  const WarehouseFlowerInfo* const info = DataHelper::GetFlowerInfo(row->Id);
  const bool hasSeed =
      info || !DataHelper::IsFlowerInCurrentSeason(row->Id) || Ask(&SeasonProxy::GetFlowerData, row->Id);
  ShowImage(*m_normal_Objs, info, WarehouseFlowerInfo::GetFlowerBigImageName(row));
  ShowImage(*m_gray_Objs, !info, WarehouseFlowerInfo::GetFlowerBigGrayImageName(row));
  m_title_txt->SetText(row->Name);
  m_title_obj->SetActive(hasSeed);
  m_lockObj->SetActive(!hasSeed);
  const bool canClaim = info && !info->isGotReward;
  m_bonus_Obj->SetActive(!info);
  m_claim_btn->GetObject().SetActive(canClaim);
  const std::vector<RewardItem::RewardData> present = SeasonProxy::GetFlowerPresent(row->Id).GetItems();
  const PropType type = present.empty() ? PropType::Pic : present.front().ItemType;
  for (Image* const image : {m_bonus.Get(), m_claim.Get()})
    image->SetSprite(type == PropType::Pic ? "warehouse/frame" : RewardItem::GetIconName(type));
  m_claimLabel->name = GetClaimLabel(row->Id);
}

void MainFlowerListItem::OnClick()
{
  if (const auto* const row = GetRow()) {
    Send_Act_Collection_Activity_Funnel(Action::clk_flower, std::to_string(row->Id),
                                        DataHelper::GetFlowerInfo(row->Id) ? "unlocked" : "locked");
    Panel_WarehouseFlowerDetail::ShowView(row);
  }
}

void MainFlowerListItem::OnClickClaim()
{
  const auto* const row = GetRow();
  if (!row)
    return;
  Send_Act_Collection_Activity_Funnel(Action::clk_get_bouns_flower, std::to_string(row->Id));
  if (auto present = SeasonProxy::Get()->GatherWarehouseFlowerReward(row->Id))
    present->Show(this, "");
}

void MainCupListItem::OnInit()
{
  ScrollViewItem::OnInit();
  Subscribe(m_btn->onClick, &MainCupListItem::OnClick);
}

const GameConfig::TbSeasonCupConfig* MainCupListItem::GetRow() const
{
  return ConfigTableLoader::Configs().TbSeasonCup->GetOrDefault(std::any_cast<int>(GetMyData()));
}

void MainCupListItem::OnRefresh()
{
  const auto* const row = GetRow();
  m_nodata->SetActive(!row);
  m_normal->SetActive(row != nullptr);
  if (!row)
    return;
  const WarehouseCupInfo* const info = DataHelper::GetCupInfo(row->Id);
  const int stage = info ? info->GetStage() : 0;
  ShowImage(*m_normal_Objs, info, WarehouseCupInfo::GetCupBigImageName(row, stage));
  ShowImage(*m_gray_Objs, !info, WarehouseCupInfo::GetCupIconShadowName(row, 1));
  m_title_txt->SetText(DataHelper::GetCupTitle(row->Id));
  m_stageInfoComp->SetStages(row->StageCount, stage);
}

void MainCupListItem::OnClick()
{
  if (const auto* const row = GetRow()) {
    const WarehouseCupInfo* const info = DataHelper::GetCupInfo(row->Id);
    Send_Act_Collection_Activity_Funnel(Action::clk_trophy, std::to_string(row->Id),
                                        std::to_string(info ? info->GetStage() : 0));
    Panel_WarehouseCupDetail::ShowView(row);
  }
}

}  // namespace vessa
