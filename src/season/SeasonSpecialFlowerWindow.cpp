#include "season/SeasonSpecialFlowerWindow.h"

#include "analytics/ActivityEvents.h"
#include "config/ConfigTableLoader.h"
#include "engine/animation/SkeletonGraphic.h"
#include "engine/base/Format.h"
#include "engine/files/Files.h"
#include "engine/scene/Group.h"
#include "engine/scene/Templates.h"
#include "season/SeasonFlowers.h"
#include "season/SeasonMgr.h"
#include "season/SeasonProxy.h"
#include "ui/windows/AwaitedWindow.h"
#include "ui/windows/Panel_CommonTipView.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void SeasonSpecialItem::OnCreated()
{
  Subscribe(m_btn->Get<Button>()->onClick, &SeasonSpecialItem::OnClick);
}

void SeasonSpecialItem::Init(int id)
{
  const auto& row = *SeasonMgr::GetSeasonFlowerConfig(id);
  const bool isFinished = SeasonFlowers::IsFlowerClaimed(id),
             isChosen = SeasonFlowers::GetCurSpecialFlowerId() == id;
  m_id = id;
  m_canChoose = SeasonFlowers::GetCurSpecialFlowerId() == 0;
  ShowBloom(row);
  m_flowerName->SetText(row.Name);
  m_note->SetText(row.Name + ", in a few words");
  m_claimed->SetActive(isFinished || isChosen);
  m_claimedText->SetText(isFinished ? "Finished" : "Growing");
  m_btn->SetActive(!isFinished && !isChosen);
  m_btn->GetOrAdd<Group>().SetAlpha(m_canChoose ? 1 : 0.45f);
}

// Shows the flower in full bloom, but without animation.
void SeasonSpecialItem::ShowBloom(const GameConfig::TbSeasonFlowerConfig& row)
{
  SceneObject* const pot = Templates::Make("ui/" + row.ResPath, *m_icon);
  SkeletonGraphic* const figure = pot ? pot->Get<SkeletonGraphic>() : nullptr;
  if (!figure || !figure->GetSkeleton())
    return;
  figure->GetSkeleton()->Play(0, Format("Level{0}_Idle", row.MaxLevel), false);
  figure->GetSkeleton()->SetTimeScale(0);
}

void SeasonSpecialItem::OnClick()
{
  if (m_canChoose)
    onChoose.Raise(m_id);
  else
    Panel_CommonTipView::ShowView("Only one Special flower can be cultivated at a time.");
}

// Opens the window when its templates are loaded, unless another window has been opened or closed in the
// meantime.
void SeasonSpecialFlowerWindow::ShowView()
{
  UIManager* const windows = UIManager::Instance();
  std::vector<std::string> templates{"ui/SeasonSpecialFlowerWindow", "ui/SeasonSpecialItem"};
  for (const auto& row : ConfigTableLoader::Configs().TbSeasonFlower->DataList()) {
    if (row.Type != GameConfig::FlowerType::Normal)
      templates.push_back("ui/" + row.ResPath);
  }
  const Ref<BaseWindow> top = windows->GetCurrentTopWindow();
  SeasonMgr::Instance()->LoadTemplates(templates, [windows, top, asked = AwaitedWindow()] {
    if (windows->GetCurrentTopWindow() == top.Get())
      windows->ShowWindow<SeasonSpecialFlowerWindow>();
    else
      SeasonMgr::Instance()->GiveBackPictures();
  });
}

// Creates the items after the window was activated, because only then their skeletons exist.
void SeasonSpecialFlowerWindow::OnShow(UIWindowContextData*)
{
  for (const Ref<SeasonSpecialItem>& item : std::exchange(m_items, {}))
    item->GetObject().DestroyNow();
  for (const auto& row : ConfigTableLoader::Configs().TbSeasonFlower->DataList()) {
    if (row.Type == GameConfig::FlowerType::Normal)
      continue;
    SeasonSpecialItem* const item =
        Templates::Make("ui/SeasonSpecialItem", *m_content)->Get<SeasonSpecialItem>();
    item->Init(row.Id);
    Subscribe(item->onChoose, &SeasonSpecialFlowerWindow::OnChoose);
    m_items.push_back(item);
  }
}

void SeasonSpecialFlowerWindow::OnClickButton(SceneObject& button)
{
  if (&button == m_closeBtn.Get())
    Hide();
}

void SeasonSpecialFlowerWindow::OnChoose(int flowerId)
{
  SeasonSpecialSecondWindow::ShowView(flowerId);
}

void SeasonSpecialSecondWindow::ShowView(int flowerId)
{
  UIManager::Instance()->ShowWindow<SeasonSpecialSecondWindow>(
      std::make_shared<UIWindowContextData>("", flowerId));
}

void SeasonSpecialSecondWindow::OnBeforeShow(UIWindowContextData* showData)
{
  const int* const flowerId = OpenedWith<int>(showData);
  const auto* const row = flowerId ? SeasonMgr::GetSeasonFlowerConfig(*flowerId) : nullptr;
  m_flowerId = row ? row->Id : 0;
  m_flowerName->SetText(row ? row->Name : "");
  if (row)
    m_icon->SetSprite(row->SeedIcon);
}

void SeasonSpecialSecondWindow::OnClickButton(SceneObject& button)
{
  if (&button == m_buttonYes.Get())
    Confirm();
  Hide();
}

void SeasonSpecialSecondWindow::Confirm()
{
  using StatisticsHelper::ActionSeason;
  if (m_flowerId == 0 || !SeasonMgr::Instance()->CanShowEntrance() ||
      SeasonFlowers::GetCurSpecialFlowerId() != 0)
    return;
  {
    const Files::Together together;
    SeasonFlowers::SetCurSpecialFlowerId(m_flowerId);
    SeasonProxy::Get()->GetFlower(m_flowerId);
    SeasonProxy::Get()->SowFlower(m_flowerId);
  }
  StatisticsHelper::Send_Act_Season(ActionSeason::clk_claim_seed, m_flowerId);
  StatisticsHelper::Send_Act_Season(ActionSeason::clk_claim_seed_success, m_flowerId);
  UIManager::Instance()->HideWindow<SeasonSpecialFlowerWindow>();
}

}  // namespace vessa
