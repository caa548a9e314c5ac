/*
 * Turns the status of a scene or gift into the look of its item. SetData() copies the data, and
 * for scenes Refresh() switches the parts on and off by comparing statuses, which relies on their
 * order in the enum. The unlock animation is laid over this state and ends with another Refresh().
 * ShowTime() can be called again at any time to update the countdown of a locked scene.
 */
#include "activities/easter/EasterLevelItemComp.h"

#include <algorithm>
#include <cmath>

#include "activities/easter/EasterTimes.h"
#include "data/DataHelper.h"
#include "engine/base/Format.h"
#include "ui/windows/Panel_CommonTipView.h"

namespace vessa {

using enum EasterActivityLevelStatus;

void EasterLevelItemComp::OnCreated()
{
  Subscribe(m_btn->onClick, &EasterLevelItemComp::OnClick);
}

void EasterLevelItemComp::SetData(const EasterActivityLevelData& level, const EasterGameRecord* egg)
{
  // An opening that still runs belongs to the previous data; its delayed Refresh() must not
  // interfere with the new state.
  m_opening.Kill();
  m_level = level;
  // Without a saved egg, an undecorated one is shown. Level IDs start with 1 and scene indexes
  // with 0, so level 3 uses scene 2.
  if (level.status >= unlocked)
    m_rawImage->Show(egg ? *egg : EasterGameRecord{.sceneIndex = level.id - 1});
  Refresh();
}

void EasterLevelItemComp::Refresh()
{
  const EasterActivityLevelStatus status = m_level.status;
  m_imageComp->SetActive(status >= unlocked);
  m_unlockedObj->SetActive(status >= unlocked);
  m_newTag->SetActive(status == unlocked);
  m_canUnLockedObj->SetActive(status == canUnlock);
  m_light->SetActive(status == canUnlock);
  m_lockedObj->SetActive(status == locked);
  if (status == canUnlock) {
    GetObject().Get<ClipPlayer>()->Stop();
    m_skeletalPlayer->PlayLooped("idle_suo");
    m_skeletalPlayer_light->PlayLooped("idle_guang");
  }
  m_blossoms->SetActive(status >= unlocked);
  ShowTime();
}

// Goes back to the closed look while m_level already holds the new status. After two seconds
// Refresh() replaces it with the look for that status.
void EasterLevelItemComp::PlayUnlockAnim()
{
  constexpr float length = 2;
  m_unlockedObj->SetActive(false);
  m_canUnLockedObj->SetActive(true);
  m_light->SetActive(true);
  GetObject().Get<ClipPlayer>()->Play();
  m_skeletalPlayer->PlayOnce("unlock_suo");
  m_skeletalPlayer_light->PlayOnce("unlock_guang");
  m_opening = Tween().AppendInterval(length).AppendCall([this] { Refresh(); });
}

void EasterLevelItemComp::ShowTime()
{
  if (m_level.status != locked)
    return;
  constexpr double longest = 3;  // longest time until a scene unlocks, in days
  const DateTime now = DataHelper::GetTime();
  // Days are rounded up below, so 30 hours, or 1.25 days, read as 2 days. A time that has passed
  // shows as 0:00:00, because GetEasterClock() stops at zero.
  const TimeSpan rest = m_level.unlockDt - now;
  m_adTag->SetActive(m_level.CanUnlockByAd(now));
  // "Unlock in {0}" can't be combined with the translation of "2 days", because the grammar can differ:
  // German has "2 Tage" but "in 2 Tagen".
  if (rest.TotalHours() >= 24)
    m_timeText->SetText("Unlock in {0} days", {std::to_string(int(std::ceil(rest.TotalDays())))});
  else
    m_timeText->SetText("Unlock in {0}", {GetEasterClock(rest)});
  m_timeText->GetObject().Get<Text>()->SetEvenDigits(rest.TotalHours() < 24);
  // The divisor is 4, so 3 days left give 0.25 and 1 day gives 0.75. The limits keep the egg from
  // looking empty or complete: with no time left it shows 0.9 instead of 1.
  m_paleEgg->SetProgress(float(std::clamp(1 - rest.TotalDays() / (longest + 1), 0.2, 0.9)));
}

void EasterGiftItemComp::OnCreated()
{
  Subscribe(m_btn->onClick, &EasterGiftItemComp::OnClick);
}

void EasterGiftItemComp::SetData(const EasterActivityGiftInfo& gift)
{
  using enum EasterActivityGiftStatus;
  m_info = gift;
  m_gotObj->SetActive(gift.status == Received);
  if (gift.status == CanReceive)
    m_gift->PlayLooped("wait");
  else
    m_gift->PlayOnce(gift.status == Received ? "idle" : "close");
}

void EasterGiftItemComp::OnClick()
{
  // Only a gift that isn't earned yet answers a touch here, with an explanation.
  if (m_info.status == EasterActivityGiftStatus::None)
    Panel_CommonTipView::ShowView("Unlock scenes to get rewards.");
}

}  // namespace vessa
