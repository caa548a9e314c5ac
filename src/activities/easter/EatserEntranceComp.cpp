/*
 * Connects the Easter event with the gallery and the internal links, and shows its remaining time
 * there. AddPlaces() registers an entrance, a banner and a link target, which share IsEaster() as
 * their condition and lead to the same detail window, each with the way the player came. Instances
 * of the component then run the countdown to the end of the event. EggSample is independent of
 * this and draws a fixed egg from its fields.
 */
#include "activities/easter/EatserEntranceComp.h"

#include "activities/easter/EasterActivityDataProxy.h"
#include "activities/easter/EasterTimes.h"
#include "activities/easter/Panel_ActvityEasterDetailView.h"
#include "analytics/ActivityEvents.h"
#include "app/Entrances.h"
#include "app/InnerLinkHelper.h"
#include "framework/events/Screens.h"

namespace vessa {

using namespace StatisticsHelper;
using EnterType = Panel_ActvityEasterDetailView::EnterType;

static bool IsEaster()
{
  return NetDataHelper::GetValidEasterActivityData() != nullptr;
}

static int GetBadge()
{
  const EasterActivityData* const data = NetDataHelper::GetValidEasterActivityData();
  return data && data->CanShowRedTip() ? -1 : 0;
}

void EatserEntranceComp::AddPlaces()
{
  constexpr int behindActivities = 40;
  constexpr char link[] = "page:egg2024";
  Entrance entrance;
  entrance.templateName = "EatserEntranceComp";
  entrance.order = behindActivities;
  entrance.canShow = &IsEaster;
  entrance.open = [] {
    Send_Act_Easteregg_Activity_Funnel(Action_Easetregg::clk_activity_icon_entrance);
    Panel_ActvityEasterDetailView::ShowView(EnterType::gallery);
  };
  entrance.getBadge = &GetBadge;
  entrance.tabs = {GameMainPanelType::Gallery};
  Entrances::Add(entrance);

  BannerPlace banner;
  banner.templateName = "EasterBanner";
  banner.canShow = &IsEaster;
  // Opening goes through the internal link, so the banner ends up in the function registered below
  // with banner as its source. The capture copies the characters of the local array, which the
  // callback needs after this method has returned.
  banner.open = [link] { InnerLinkHelper::Open(link, InnerLinkSourceType::banner); };
  TopBanners::Add(banner);

  InnerLinkHelper::Fill(
      BannerInnerGotoType::page_egg2024,
      {.canOpen = [](const std::string&) { return IsEaster(); },
       .open = [](const std::string&, InnerLinkSourceType source) -> BaseWindow* {
         // Only the bulletin is told apart; other sources count as banner.
         const bool isBulletin = source == InnerLinkSourceType::bulletin;
         Panel_ActvityEasterDetailView::ShowView(isBulletin ? EnterType::billboard : EnterType::banner);
         return nullptr;  // The window opens later, when its pictures are loaded.
       }});
}

void EatserEntranceComp::OnEnabled()
{
  CountDownComp::OnEnabled();
  // Without a valid event there is no end date to count down to, so the end time isn't set.
  if (const EasterActivityData* const data = NetDataHelper::GetValidEasterActivityData())
    SetEndTime(data->endDt, &GetEasterRest);
  // The flag is cleared as it is read, so enabling the object again sends no second event.
  if (std::exchange(m_reports, false))
    Send_Act_Easteregg_Activity_Funnel(Action_Easetregg::show_activity_icon_entrance);
}

void EggSample::OnCreated()
{
  // An index left at -1 means that this part of the egg stays undecorated.
  EasterGameRecord egg{
      .sceneIndex = m_scene, .baseColorIndex = m_color, .patternIndex = m_pattern, .expressionIndex = m_face};
  // Both positions are relative to the centre, so no conversion is needed.
  if (m_sticker >= 0)
    egg.stickerRecords.push_back({.index = m_sticker, .deltaPos = {m_place.x, m_place.y}});
  GetObject().Get<EggPicture>()->Show(egg);
}

}  // namespace vessa
