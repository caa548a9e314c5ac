#include "app/UILogicController.h"

#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Paint.h"
#include "framework/events/UIBridge.h"
#include "paint/PaintController.h"
#include "ui/UIManager.h"

namespace vessa {

static constexpr char mainWindow[] = "GameMainWindow";

void UILogicController::OnInit()
{
  GameResponse::Paint::onPaintInitFinish.Subscribe(this, &UILogicController::OnPaintInitFinish);
  UIBridge::onAfterPaintViewExit.Subscribe(this, &UILogicController::OnAfterPaintViewExit);
  UIBridge::onAfterPaintFinishViewExit.Subscribe(this, &UILogicController::OnAfterPaintFinishViewExit);
}

void UILogicController::OnPaintInitFinish(const PaintInitFinishArgs& args)
{
  const bool isTutorialDue = ScreenOpeners::ShowNewUserGuide.IsFilled() &&
                             GamePrefs::GetBool(GamePrefsKey::IsNeedShowNewUserGuide) &&
                             !DataHelper::IsPictureHasFinished(args.picNameID);
  const auto context = std::make_shared<UIWindowContextData>();
  context->Add("isInNewUserGuide", isTutorialDue);
  PaintController::Instance()->Show();
  UIManager::Instance()->ShowWindow("Panel_PaintView", context);
  UIManager::Instance()->HideWindow(mainWindow);
  if (!isTutorialDue)
    return;
  GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
  ScreenOpeners::ShowNewUserGuide(args.picNameID);
}

void UILogicController::OnAfterPaintViewExit(const PaintViewExitArgs& args)
{
  if (args.exitReason == PaintViewExitArgs::ExitReason::ClickBack) {
    UIManager::Instance()->ShowWindow(mainWindow);
    return;
  }
  const auto context = std::make_shared<UIWindowContextData>();
  context->Add("viewData", FinishViewData{.picName = args.picName});
  UIManager::Instance()->ShowWindow("Panel_PaintFinish", context);
}

void UILogicController::OnAfterPaintFinishViewExit(const PaintFinishViewExitArgs&)
{
  UIManager::Instance()->ShowWindow(mainWindow);
}

}  // namespace vessa
