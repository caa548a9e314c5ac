#include "app/Panel_PreLoading.h"

#include "app/GameMainWindow.h"
#include "app/Panel_EnterGame.h"
#include "framework/events/Common.h"
#include "framework/events/Opening.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void Panel_PreLoading::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Top2;
  property.bgMaskMode = UIWindowBgMaskMode::Black;
}

void Panel_PreLoading::OnBeforeShow(UIWindowContextData*)
{
  Subscribe(GameResponse::Common::onDataInitFinish, &Panel_PreLoading::OnDataInitFinish);
  const Panel_EnterGame* const splash = Panel_EnterGame::Instance();
  if (!splash)
    return;
  if (SceneObject* const effect = splash->GetEffect())
    effect->SetActive(false);
  if (SceneObject* const panel = splash->GetPanel()) {
    panel->SetParent(GetObject());
    panel->SetPlace({.anchorMin = {0, 0}, .anchorMax = {1, 1}, .size = {0, 0}});
  }
}

void Panel_PreLoading::OnDataInitFinish()
{
  UIManager::Instance()->ShowWindow<GameMainWindow>();
  if (Panel_EnterGame* const splash = Panel_EnterGame::Instance())
    splash->FadeAway();
  Close(false);
  UIBridge::onEnterGameView.Raise({.isMainView = true});
}

void Panel_PreLoading::OnDestroyWindow()
{
  if (Panel_EnterGame* const splash = Panel_EnterGame::Instance())
    splash->Release();
}

}  // namespace vessa
