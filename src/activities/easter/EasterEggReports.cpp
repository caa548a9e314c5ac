/*
 * Turns what the player does in the egg game into events of the activity funnel. Game events
 * arrive through the subscriptions made in OnCreated(), while the back, share and restart reports
 * are static and need no instance. Touches on decorations and their locks pass through IsNew(),
 * whose set of keys is shared by all instances and drops repeats; the other reports skip this
 * filter.
 */
#include "activities/easter/EasterEggReports.h"

#include <set>

#include "activities/easter/EasterEggGamePanel.h"
#include "activities/easter/EasterEggMemoryData.h"
#include "analytics/ActivityEvents.h"
#include "engine/base/Format.h"
#include "engine/base/PerRun.h"
#include "framework/events/EasterEgg.h"

namespace vessa {

using namespace StatisticsHelper;

static PerRun<std::set<std::string>> haveSendObjectsRecords;

static std::string Describe(SelectType type, int index)
{
  // The order must match SelectType, whose value is the index into this array. Decorations are
  // counted from 1 in reports, so Sticker with index 0 becomes "sticker: 1".
  static constexpr const char* names[] = {"color", "sticker", "emoji", "pattern"};
  return Format("{0}: {1}", names[int(type)], index + 1);
}

void EasterEggReports::OnCreated()
{
  using namespace GameResponse::EasterEgg;
  using This = EasterEggReports;
  Subscribe(onEaterEggGame_select, &This::Statistic_click_object);
  Subscribe(onEasterEggGameClickLock, &This::Statistic_click_object_Ad);
  Subscribe(onEasterEggGame_stickerDrag_begin, &This::Statistic_click_sticker);
  Subscribe(onPlayClickToPutSticker, &This::Statistic_click_sticker);
  Subscribe(onEasterEggGameClickNavigate, &This::Statistic_click_tag);
}

// Returns whether the object is touched with the current pattern for the first time since the program was
// started. Later touches aren't reported.
bool EasterEggReports::IsNew(const std::string& object) const
{
  const int scene = GetObject().Get<EasterEggGamePanel>()->GetSceneIndex();
  const int pattern = EasterEggMemoryData::GetRecord(scene).patternIndex;
  // insert() checks and remembers in one step, so asking twice about the same touch gives false
  // the second time. While no pattern is chosen, the key ends in -1, as in "color: 3_-1".
  return haveSendObjectsRecords->insert(Format("{0}_{1}", object, pattern)).second;
}

void EasterEggReports::Statistic_click_object(SelectType type, int index)
{
  const std::string object = Describe(type, index);
  if (IsNew(object))
    Send_Act_Easteregg_Activity_Funnel(Action_Easetregg::clk_objects, object);
}

void EasterEggReports::Statistic_click_object_Ad(SelectType type, int index)
{
  // The prefix keeps these keys apart from those of Statistic_click_object(), so touching a lock
  // doesn't suppress the later report of the decoration itself.
  if (IsNew("ad_objects: " + Describe(type, index)))
    Send_Act_Easteregg_Activity_Funnel(Action_Easetregg::clk_objects, "ad_objects");
}

void EasterEggReports::Statistic_click_tag(SelectType, bool ignoreCheck)
{
  if (!ignoreCheck)
    Send_Act_Easteregg_Activity_Funnel(Action_Easetregg::clk_tag);
}

void EasterEggReports::Statistic_click_back(int sceneIndex)
{
  Send_Act_Easteregg_Activity_Funnel(Action_Easetregg::clk_back, Format("pic_id: {0}", sceneIndex + 1));
}

void EasterEggReports::Statistic_click_share()
{
  Send_Act_Easteregg_Activity_Funnel(Action_Easetregg::clk_share_btn);
}

void EasterEggReports::Statistic_click_share_restart()
{
  Send_Act_Easteregg_Activity_Funnel(Action_Easetregg::clk_restart);
}

}  // namespace vessa
