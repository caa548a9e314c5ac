#include "paintview/PaintViewWindowListener.h"

#include "analytics/AdEvents.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Paint.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void PaintViewWindowListener::OnWindowInit()
{
  Subscribe(UIManager::Instance()->TopWindowChanged, &PaintViewWindowListener::Report);
  Subscribe(GameResponse::Paint::onPreFinishAllPaint, &PaintViewWindowListener::OnPreFinishAllPaint);
}

// Sets the picture that is reported together with ad revenue.
void PaintViewWindowListener::OnWindowBeforeShow(UIWindowContextData* showData)
{
  if (const auto* const picName = OpenedWith<std::string>(showData, "picName"))
    StatisticsHelper::SetAdPicName(*picName);
}

void PaintViewWindowListener::SetPaintViewShown(bool isShown)
{
  IsPaintViewShown = isShown;
  Report();
}

// No banner is shown while a finished animated picture is playing.
void PaintViewWindowListener::OnPreFinishAllPaint(const PreFinishAllPaintArgs& args)
{
  if (args.isUseAPScene)
    SetPaintViewShown(false);
}

void PaintViewWindowListener::Report()
{
  const UIManager& windows = *UIManager::Instance();
  const bool isFree =
      !windows.IsWindowShown("Panel_PlayVideoView") && !windows.IsWindowShown("Panel_NewUserGuide");
  ScreenOpeners::SetPaintViewBannerCondition(IsPaintViewShown && isFree);
}

}  // namespace vessa
