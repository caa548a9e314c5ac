#include "paintview/Panel_PaintView.h"

#include <algorithm>

#include "engine/Canvas.h"
#include "framework/events/Paint.h"
#include "paint/PaintController.h"
#include "ui/GameSoundHelp.h"

namespace vessa {

void Panel_PaintView::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Normal;
}

void Panel_PaintView::OnInitEnd()
{
  Subscribe(GameResponse::Paint::onPaintRoom, &Panel_PaintView::OnPaintRoom);
  Subscribe(GameResponse::Paint::onFinishRoomGroup, &Panel_PaintView::OnFinishRoomGroup);
  Subscribe(GameResponse::Paint::onFinishAllPaint, &Panel_PaintView::OnFinishAllPaint);
  Subscribe(GameResponse::Paint::onNeedShowOrHideResetViewButton, &Panel_PaintView::OnResetButton);
}

void Panel_PaintView::OnBeforeShow(UIWindowContextData*)
{
  m_isLeaving = false;
  m_btn_reset->GetObject().SetActive(false);
  const PaintController* const controller = PaintController::Instance();
  const auto data = controller ? controller->GetCurrentRuntimeData() : nullptr;
  if (!data)
    return Hide();
  std::vector<RuntimeRoomGroupPtr> groups = data->GetRemainGroups();
  groups.insert(groups.end(), data->GetFinishedGroups().begin(), data->GetFinishedGroups().end());
  std::ranges::sort(groups, {}, &RuntimeRoomGroup::groupID);
  m_blockPanel->InitData(groups);
  ShowProgress(data->CalculateTotalPaintProgress(), 0);
}

void Panel_PaintView::OnAfterShow(UIWindowContextData*)
{
  TellFreeArea();
  UIBridge::onPaintViewAfterShow.Raise({});
  m_blockPanel->SelectFirstItem(false);
}

void Panel_PaintView::OnAfterHide(UIWindowContextData*)
{
  m_blockPanel->Clear();
}

// The picture fits itself between the bars, and on tablets into what is left of the width.
void Panel_PaintView::TellFreeArea()
{
  const Canvas* const canvas = GetObject().GetAbove<Canvas>();
  const auto top = m_topBar->GetWorldCorners(), bottom = m_bottomPanel->GetWorldCorners();
  const Vec2 low = canvas->WorldToScreen(bottom[1]);
  const Vec2 high = canvas->WorldToScreen(top[2]), highInner = canvas->WorldToScreen(top[3]);
  UIBridge::onPaintAreaRectangleChanged.Raise({Rect::Between(low, high), Rect::Between(low, highInner)});
}

void Panel_PaintView::OnClickButton(SceneObject& button)
{
  if (&button == &m_btn_back->GetObject())
    OnAndroidBackDown();
  else if (&button == &m_btn_reset->GetObject())
    UIBridge::onClickResetEvent.Raise({});
}

void Panel_PaintView::OnAndroidBackDown()
{
  Leave(PaintViewExitArgs::ExitReason::ClickBack);
}

void Panel_PaintView::Leave(PaintViewExitArgs::ExitReason reason)
{
  if (std::exchange(m_isLeaving, true))
    return;
  const PaintViewExitArgs args{.exitReason = reason,
                               .picName = PaintController::Instance()->GetCurrentPicNameID()};
  UIBridge::onBeforePaintViewExit.Raise(args);
  Hide();
  UIBridge::onAfterPaintViewExit.Raise(args);
}

// Painting

void Panel_PaintView::ShowProgress(float progress, float seconds)
{
  m_progressTween.Kill();
  m_progressTween = Tween(m_shownProgress, progress, seconds, [this](float value) {
    m_shownProgress = value;
    m_progress->SetFill(value);
  });
}

void Panel_PaintView::OnPaintRoom(const PaintRoomArgs& args)
{
  if (args.result != PaintResultType::Success)
    return;
  m_blockPanel->RefreshItemFillAmount(args.groupID);
  ShowProgress(args.runtimeData->CalculateTotalPaintProgress(), 0.3f);
}

// The next colour is chosen for the player, unless they have chosen one meanwhile.
void Panel_PaintView::OnFinishRoomGroup(const FinishRoomGroupArgs& args)
{
  GameSoundHelp::PlaySound2D("finish", 1);
  const int index = m_blockPanel->GetItemIndex(args.groupID);
  BlockItem* const item = m_blockPanel->FindItem(args.groupID);
  const auto finish = [this, item, index] {
    m_blockPanel->PlayItemFinishAnimation(*item, [this, item, index] {
      m_blockPanel->MoveItemToLast(*item);
      m_blockPanel->LayoutWithEffect([this, item, index] {
        if (m_blockPanel->GetCurSelItem() == item)
          m_blockPanel->SelectNextItem(index);
      });
    });
  };
  if (m_blockPanel->IsItemFullVisible(*item))
    finish();
  else
    m_blockPanel->AdjustItemToMiddle(*item, finish);
}

void Panel_PaintView::OnFinishAllPaint(const FinishAllPaintArgs&)
{
  GameSoundHelp::PlaySound2D("UI_Complete_Pic", 1);
  NextFrame([this] { Leave(PaintViewExitArgs::ExitReason::PaintFinish); });
}

void Panel_PaintView::OnResetButton(const NeedShowOrHideResetViewButtonArgs& args)
{
  m_btn_reset->GetObject().SetActive(args.isShow);
}

}  // namespace vessa
