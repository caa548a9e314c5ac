#include "app/GameMainWindow.h"
#include "collections/NewPaintedNoDataTipComp.h"
#include "collections/NewPaintedWindow.h"
#include "collections/PaintedSinglePicList.h"
#include "collections/Panel_DailyRewardTipView.h"
#include "engine/Templates.h"
#include "ui/UIManager.h"

namespace vessa {

static void FillOpeners()
{
  using Window = NewPaintedWindow;
  ScreenOpeners::GetWorksWindow.Fill([]() -> IPictureWindowAgent* { return Window::m_instance.Get(); });
  ScreenOpeners::GetWorksTag.Fill(
      [] { return Window::m_instance ? Window::m_instance->GetCurrentTagType() : PaintTagType(); });
  ScreenOpeners::ShowWorks.Fill([](PaintTagType tag, const std::string& picName) {
    if (!Window::m_instance)
      return;
    Window::m_instance->ChangeToTargetTagType(tag, false);
    if (!picName.empty())
      Window::m_instance->MoveToPicItem(picName);
  });
  ScreenOpeners::ShowDailyRewardTip.Fill([](DailyRewardTipViewType viewType) -> BaseWindow* {
    return Panel_DailyRewardTipView::ShowView(viewType);
  });
}

void RegisterCollections()
{
  Templates::Register<NewPaintedNoDataTipComp>();
  Templates::Register<NewPaintedTagComp>();
  Templates::Register<PaintedSinglePicList>();
  Templates::Register<PlayInfo>();
  GameMainWindow::RegisterPanel<NewPaintedWindow>();
  UIManager::RegisterWindow<Panel_DailyRewardTipView>();
  FillOpeners();
}

}  // namespace vessa
