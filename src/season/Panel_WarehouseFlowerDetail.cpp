#include "season/Panel_WarehouseFlowerDetail.h"

#include "data/DataHelper.h"
#include "engine/animation/SkeletonGraphic.h"
#include "engine/base/Format.h"
#include "engine/scene/Templates.h"
#include "framework/events/Opening.h"
#include "framework/tools/StaticTools_parse.h"
#include "season/SeasonMgr.h"
#include "season/SeasonProxy.h"
#include "season/SeasonWarehouse.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void Panel_WarehouseFlowerDetail::ShowView(const GameConfig::TbSeasonFlowerConfig* row)
{
  if (!row)
    return;
  UIManager::Instance()->PrepareWindow<Panel_WarehouseFlowerDetail>([id = row->Id] {
    UIManager::Instance()->ShowWindow<Panel_WarehouseFlowerDetail>(
        std::make_shared<UIWindowContextData>("config", id));
  });
}

SceneObject* Panel_WarehouseFlowerDetail::MakeBloom(const GameConfig::TbSeasonFlowerConfig& row,
                                                    SceneObject& place)
{
  for (const auto& other : place.GetChildren())
    other->Destroy();
  const std::string name = WarehouseDataModel::WarehouseFlowerInfo::GetFlowerSkeletalTemplateName(&row);
  SceneObject* const flower = name.empty() ? nullptr : Templates::Make("ui/" + name, place);
  if (auto* const graphic = flower ? flower->Get<SkeletonGraphic>() : nullptr)
    graphic->GetSkeleton()->Play(0, Format("Level{0}_Idle", row.MaxLevel), true);
  return flower;
}

void Panel_WarehouseFlowerDetail::OnBeforeShow(UIWindowContextData* showData)
{
  const int* const id = OpenedWith<int>(showData);
  const auto* const row = id ? SeasonMgr::GetSeasonFlowerConfig(*id) : nullptr;
  if (!row)
    return;
  const auto* const info = DataHelper::GetFlowerInfo(row->Id);
  m_title->SetText(row->Name);
  m_gray->GetObject().SetActive(!info);
  if (info)
    MakeBloom(*row, *m_skeletalRoot);
  else
    m_gray->LoadImageAsync(WarehouseDataModel::WarehouseFlowerInfo::GetFlowerBigGrayImageName(row),
                           SeasonMgr::commonPackage);
  m_specialEffect->SetActive(info && row->Type == GameConfig::FlowerType::Special);
  m_bonus_obj->SetActive(!info || !info->isGotReward);
  if (m_bonus_obj->IsActive())
    ShowPresent(SeasonProxy::GetFlowerPresent(row->Id));
  m_tip->SetText("");
  ShowTip(*row);
  m_tips->SetActive(!m_tip->GetTextKey().empty());
  if (!m_tips->IsActive())
    m_card->SetHeight(m_card->GetRect().Size().y - m_tips->GetRect().Size().y);
}

void Panel_WarehouseFlowerDetail::ShowPresent(const PlayerRewards& present)
{
  const std::vector<std::string>& pictures = present.GetPictures().GetNames();
  const std::vector<RewardItem::RewardData> items = present.GetItems();
  m_picture->GetObject().SetActive(!pictures.empty());
  m_props->GetObject().SetActive(pictures.empty() && !items.empty());
  if (!pictures.empty())
    m_picture->LoadSimplePictureWithNetCheck(pictures.front(), MultiPicFromType::Sign, PicViewType::Sign);
  else if (!items.empty())
    m_props->Refresh(items.front());
}

// Shows when the flower bloomed, or how to get its seed. Shows nothing for a flower that is still growing.
void Panel_WarehouseFlowerDetail::ShowTip(const GameConfig::TbSeasonFlowerConfig& row)
{
  constexpr std::int64_t day = 86400;
  if (const auto* const info = DataHelper::GetFlowerInfo(row.Id))
    return m_tip->SetText("Obtained on {0}",
                          {StaticTools_parse::TimeTickToDt_Local(info->gotTime).ToString("yyyy-MM-dd")});
  const SeasonFlowerSaveData* const seed = SeasonProxy::Get()->GetFlowerData(row.Id);
  const std::int64_t wait =
      SeasonMgr::Instance()->GetFlowerUnlockTimestamp(row.Id) - DataHelper::GetTimeStamp();
  if (seed && seed->Level == 0)
    m_tip->SetText("You can claim Seeds in the season's main page.");
  else if (!seed && wait >= 1)
    m_tip->SetText("After {0} days, you can claim Seeds in the season's main page.",
                   {std::to_string((wait + day - 1) / day)});
}

void Panel_WarehouseFlowerDetail::OnClickButton(SceneObject& button)
{
  if (&button == m_btn_close.Get())
    Close();
}

}  // namespace vessa
