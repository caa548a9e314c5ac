#include "app/Panel_HidePictureGuide.h"

#include <algorithm>

#include "analytics/DialogEvents.h"
#include "app/settings/Panel_GameSetting.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/ServerConfigHelper.h"
#include "data/UIConfigHelper.h"

namespace vessa {

using StatisticsHelper::Action_HideColore_Lead;
using StatisticsHelper::Send_Hide_Colored_Lead;

static constexpr char picCountRecordShowColoredGuideKey[] = "picCountRecordShowColoredGuide";

// Returns how many pictures were finished when the guide was last shown. Older versions stored only that it
// was shown, which happened at 30 pictures.
int Panel_HidePictureGuide::GetPicCountRecordShowColoredGuide()
{
  constexpr int oldCount = 30;
  const int count = GamePrefs::GetInt(picCountRecordShowColoredGuideKey);
  return count == 0 && GamePrefs::GetBool("HasShownHideColoredGuide") ? oldCount : count;
}

void Panel_HidePictureGuide::SetPicCountRecordShowColoredGuide(int count)
{
  GamePrefs::SetInt(picCountRecordShowColoredGuideKey, count);
}

bool Panel_HidePictureGuide::IsDue()
{
  const int last = GetPicCountRecordShowColoredGuide(), finished = DataHelper::GetAllFinishPicCount();
  return !UIConfigHelper::GetHideColoredSwitch() &&
         std::ranges::any_of(ServerConfigHelper::GetFinishPicCountToShowHideColoredGuide(),
                             [=](int count) { return last < count && count <= finished; });
}

void Panel_HidePictureGuide::OnAfterShow(UIWindowContextData*)
{
  Send_Hide_Colored_Lead(Action_HideColore_Lead::show);
  m_animation->PlayLooped();
}

void Panel_HidePictureGuide::OnClickButton(SceneObject& button)
{
  using enum Action_HideColore_Lead;
  const bool hidesNow = &button == m_hideNowBtn.Get();
  Send_Hide_Colored_Lead(hidesNow ? click_hide_now : &button == m_notNowBtn.Get() ? click_not_now : close);
  Hide();
  if (hidesNow)
    Panel_GameSetting::ShowView(Panel_GameSetting::GameSettingViewType::hideColoredGuide);
}

void Panel_HidePictureGuide::OnAndroidBackDown()
{
  if (!IsLock())
    OnClickButton(*m_closeBtn);
}

}  // namespace vessa
