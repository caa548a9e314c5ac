#include "activities/easter/EasterEggGamePanel.h"

#include <algorithm>

#include "activities/common/PlayBlossoms.h"
#include "activities/easter/EasterEggMemoryData.h"
#include "activities/easter/EasterEggReports.h"
#include "analytics/AdEvents.h"
#include "app/TokenOrVideo.h"
#include "engine/app/Application.h"
#include "framework/events/EasterEgg.h"
#include "framework/tools/ZephTools.h"
#include "ui/windows/Panel_CommonDownPopView.h"
#include "ui/windows/Panel_CommonTipView.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static constexpr const char* resultWindow = "Panel_EasterEggDownAndShare";

static bool CheckNoOperate(const EasterGameRecord& record)
{
  return record.baseColorIndex < 0 && record.patternIndex < 0 && record.expressionIndex < 0 &&
         record.stickerRecords.empty();
}

static bool CheckHaveAllOperate(const EasterGameRecord& record)
{
  return record.baseColorIndex >= 0 && record.patternIndex >= 0 && record.expressionIndex >= 0 &&
         !record.stickerRecords.empty();
}

EasterGameRecord& EasterEggGamePanel::GetRecord() const
{
  return EasterEggMemoryData::GetRecord(m_sceneIndex);
}

void EasterEggGamePanel::OnInit()
{
  ActivityWindow::OnInit();
  using This = EasterEggGamePanel;
  for (SelectionCtrl* const row :
       {m_selectionCtrl_color.Get(), m_selectionCtrl_emoji.Get(), m_selectionCtrl_pattern.Get()})
    Subscribe(row->onSelect, &This::OnSelectClick);
  Subscribe(m_mssr->onTouchPlaced, &This::OnTouchPlaced);
  Subscribe(m_mssr->onTouchLocked, &This::OnTouchLocked);
  Subscribe(m_mssr->onRecordChanged, &This::OnRecordChanged);
  Subscribe(GameResponse::EasterEgg::onHaveRemoveAdListChange, &This::OnRemoveAdListChange);
  m_btn_share->SetActive(UIManager::IsRegistered(resultWindow));
}

void EasterEggGamePanel::OnBeforeShow(UIWindowContextData* showData)
{
  ActivityWindow::OnBeforeShow(showData);
  const int* const scene = OpenedWith<int>(showData);
  m_sceneIndex = scene ? *scene : 0;
  static constexpr const char* titles[] = {"Spring meadow", "Kitchen table", "Garden in the rain",
                                           "Window at night"};
  m_title->SetText(titles[m_sceneIndex]);
  m_obj_effect->DestroyChildren();
  Adapt();
  m_picture->ShowEgg(GetRecord());
  ShowRows(false);
  m_flags->Open(SelectType::Color, true);
  m_mssr->Show(m_sceneIndex, *m_picture, *m_hand);
}

// Makes the egg as large as the bars above and below it allow.
void EasterEggGamePanel::Adapt()
{
  constexpr float top = 200, bottom = 370, padding = 45, area = 990;
  const Vec2 canvas = GetObject().GetRect().Size(), screen = Application::GetScreenSize();
  const float lift = canvas.x > 1080 ? ZephTools::Remap_Clamp(0.5625f, 1, 50, 0, screen.x / screen.y) : 50;
  const float scale = std::min(canvas.x / 1080, 2 * ((canvas.y - bottom - top) / 2 - padding - lift) / area);
  m_game->SetPosition({0, (bottom - top) / 2 + lift});
  m_game->SetScale(scale);
  m_flags->SetWidth(scale * area);
}

void EasterEggGamePanel::ShowRows(bool animated)
{
  const EasterGameRecord& record = GetRecord();
  m_selectionCtrl_color->Show(record.baseColorIndex, record.baseColorIndex, animated);
  m_selectionCtrl_emoji->Show(record.baseColorIndex, record.expressionIndex, animated);
  m_selectionCtrl_pattern->Show(record.baseColorIndex, record.patternIndex, animated);
}

void EasterEggGamePanel::OnAfterShow(UIWindowContextData* showData)
{
  ActivityWindow::OnAfterShow(showData);
  GameResponse::EasterEgg::onEasterEggGame_AnimationEnd_Enter.Raise();
}

void EasterEggGamePanel::OnSelectClick(SelectType type, int index)
{
  if (EasterEggMemoryData::CheckNeedRemoveAd(type, index))
    return WatchAdToUnlockDecorator(type, index);
  const bool isColor = type == SelectType::Color;
  if (isColor && m_picture->IsDipping() && index == m_lastColor)
    return;  // Ignores the second tap of a double tap, which would remove the colour again.
  if (isColor)
    m_lastColor = index;
  EasterGameRecord& record = GetRecord();
  int& chosen = isColor                       ? record.baseColorIndex
                : type == SelectType::Pattern ? record.patternIndex
                                              : record.expressionIndex;
  chosen = chosen == index ? -1 : index;
  m_picture->ShowEgg(record, isColor);
  ShowRows(true);
  OnRecordChanged();
  GameResponse::EasterEgg::onEaterEggGame_select.Raise(type, index);
}

void EasterEggGamePanel::OnTouchPlaced()
{
  m_flags->Open(SelectType::Sticker);
  EasterEggMemoryData::Store();
}

void EasterEggGamePanel::OnRecordChanged()
{
  if (!GetRecord().haveFinishedOnce && CheckHaveAllOperate(GetRecord())) {
    GetRecord().haveFinishedOnce = true;
    PlayBlossoms(*m_obj_effect);
  }
  EasterEggMemoryData::Store();
}

// Returns the sprite that represents the decoration in the dialog that offers a video.
static std::string GetSprite(SelectType type, int index)
{
  const auto table = EggDecorations::Load();
  switch (type) {
    case SelectType::Color:
      return "egg/tab-color";
    case SelectType::Sticker:
      return table->stickers[index].sprite;
    case SelectType::Emoji:
      return table->faces[index].sprite;
    case SelectType::Pattern:
      return "egg/tab-pattern";
  }
  return "";
}

void EasterEggGamePanel::WatchAdToUnlockDecorator(SelectType type, int index)
{
  GameResponse::EasterEgg::onEasterEggGameClickLock.Raise(type, index);
  TokenOrVideo::Ask(this, {.scene = StatisticsHelper::Scenes_ShowAd::activity_objects,
                           .picName = "EasterEggActivity_" + std::to_string(m_sceneIndex + 1),
                           .takesTokens = false,
                           .give =
                               [=](TokenOrVideo::Paid) {
                                 EasterEggMemoryData::MarkRemoveAd(type, index);
                                 return true;
                               },
                           .thing = GetSprite(type, index)});
}

void EasterEggGamePanel::OnRemoveAdListChange()
{
  m_selectionCtrl_color->Refresh();
  m_selectionCtrl_emoji->Refresh();
  m_selectionCtrl_pattern->Refresh();
  m_mssr->RefreshMask();
}

void EasterEggGamePanel::OnClickButton(SceneObject& button)
{
  if (&button == m_btn_reset.Get())
    OnClickReset();
  else if (&button == m_btn_share.Get())
    OnClickShare();
  else
    ActivityWindow::OnClickButton(button);
}

void EasterEggGamePanel::OnClickBack()
{
  EasterEggReports::Statistic_click_back(m_sceneIndex);
}

void EasterEggGamePanel::OnClickReset()
{
  EasterEggReports::Statistic_click_share_restart();
  if (CheckNoOperate(GetRecord()))
    return Panel_CommonTipView::ShowView("Decorate your Easter eggs first～");
  Panel_CommonDownPopView::ShowView(this, {.title = "Restart confirm",
                                           .des = "Are you sure you want to restart?",
                                           .okBtnStr = "Yes",
                                           .noBtnStr = "No",
                                           .action = [this](bool isOk) {
                                             if (isOk)
                                               ResetGame();
                                           }});
}

void EasterEggGamePanel::ResetGame()
{
  EasterEggMemoryData::ResetGame(m_sceneIndex);
  m_picture->ShowEgg(GetRecord(), true);
  ShowRows(true);
  m_mssr->Reset(true);
}

void EasterEggGamePanel::OnClickShare()
{
  EasterEggReports::Statistic_click_share();
  if (CheckNoOperate(GetRecord()))
    return Panel_CommonTipView::ShowView("Decorate your Easter eggs first～");
  UIManager::Instance()->ShowWindow(resultWindow, std::make_shared<UIWindowContextData>("", GetRecord()));
}

}  // namespace vessa
