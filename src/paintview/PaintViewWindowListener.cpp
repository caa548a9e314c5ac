#include "paintview/PaintViewWindowListener.h"

#include <algorithm>

#include "analytics/AdEvents.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Paint.h"
#include "ui/UIManager.h"

namespace vessa {

static bool IsTarget(const BaseWindow& window)
{
  const std::string_view name = window.GetClass().name;
  return name == "Panel_PlayVideoView" || name == "Panel_NewUserGuide";
}

void PaintViewWindowListener::OnWindowInit()
{
  Subscribe(UIManager::Instance()->onWindowShowImmediate, &PaintViewWindowListener::OnAnyWindowShow);
  Subscribe(UIManager::Instance()->onWindowHideImmediate, &PaintViewWindowListener::OnAnyWindowHide);
  // Those that go for good as they hide are only heard here.
  Subscribe(UIManager::Instance()->onWindowDestroyImmediate, &PaintViewWindowListener::OnAnyWindowHide);
  Subscribe(GameResponse::Paint::onPreFinishAllPaint, &PaintViewWindowListener::OnPreFinishAllPaint);
}

// What its ads earn is told of this picture.
void PaintViewWindowListener::OnWindowBeforeShow(UIWindowContextData* showData)
{
  if (const auto* const picName = showData ? showData->Get<std::string>("picName") : nullptr)
    StatisticsHelper::SetAdPicName(*picName);
}

void PaintViewWindowListener::SetPaintViewShown(bool isShown)
{
  IsPaintViewShown = isShown;
  hasShownWindow.clear();
  Report();
}

void PaintViewWindowListener::OnAnyWindowShow(BaseWindow* const& window)
{
  if (!IsPaintViewShown || !IsTarget(*window))
    return;
  hasShownWindow.push_back(window);
  Report();
}

void PaintViewWindowListener::OnAnyWindowHide(BaseWindow* const& window)
{
  const auto found = std::ranges::find(hasShownWindow, Ref<BaseWindow>(window));
  if (!IsPaintViewShown || found == hasShownWindow.end())
    return;
  hasShownWindow.erase(found);
  Report();
}

// The animation of the finished picture has the screen for itself.
void PaintViewWindowListener::OnPreFinishAllPaint(const PreFinishAllPaintArgs& args)
{
  if (args.isUseAPScene)
    SetPaintViewShown(false);
}

void PaintViewWindowListener::Report() const
{
  ScreenOpeners::SetPaintViewBannerCondition(IsPaintViewShown && hasShownWindow.empty());
}

}  // namespace vessa
