#include "app/Panel_Comment.h"

#include "account/PlayerLoginProxy.h"
#include "analytics/DialogEvents.h"
#include "app/GameHelper.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/ServerConfigHelper.h"
#include "net/NetDataHelper.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using StatisticsHelper::Action_Dlg_Rate;

static constexpr char dayFormat[] = "yyyy-MM-dd";

DateTime Panel_Comment::GetDayWhenShownCommentWindow()
{
  DateTime day(1970, 1, 1);
  DateTime::Parse(GamePrefs::GetString(GamePrefsKey::DayWhenShownCommentWindow), dayFormat, day);
  return day;
}

int Panel_Comment::GetFinishPicCountLastCheck()
{
  return GamePrefs::GetInt(GamePrefsKey::FinishPicCountWhenLastCheckShownCommentWindow);
}

bool Panel_Comment::CanShowCommentView()
{
  if (!NetDataHelper::IsShowComment() || DataHelper::IsPlayerLogined() ||
      GamePrefs::GetInt(GamePrefsKey::CommentStarCount) > 0 ||
      GamePrefs::GetBool(GamePrefsKey::IsShownCommentWindow))
    return false;
  const int wanted = ServerConfigHelper::CommentDisplayCount();
  if (wanted < 1 || DataHelper::GetAllFinishPicCount() - GetFinishPicCountLastCheck() < wanted)
    return false;
  if (DataHelper::GetDate() != GetDayWhenShownCommentWindow().Date())
    return true;
  BeginPeriod();
  return false;
}

void Panel_Comment::BeginPeriod()
{
  GamePrefs::SetInt(GamePrefsKey::FinishPicCountWhenLastCheckShownCommentWindow,
                    DataHelper::GetAllFinishPicCount());
}

void Panel_Comment::OnInit()
{
  for (const auto& star : m_starGroup->GetChildren())
    m_starItems.push_back(star->Get<Image>());
}

void Panel_Comment::OnBeforeShow(UIWindowContextData*)
{
  BeginPeriod();
  SetStarCount(0);
  GamePrefs::SetString(GamePrefsKey::DayWhenShownCommentWindow, DataHelper::GetDate().ToString(dayFormat));
  StatisticsHelper::Send_Dlg_Rate(Action_Dlg_Rate::show);
}

void Panel_Comment::SetStarCount(int count)
{
  m_starCount = count;
  for (int i = 0; i < int(m_starItems.size()); ++i) {
    m_starItems[i]->SetSprite(i < count ? "icon/star-fill" : "icon/star");
    m_starItems[i]->SetStyleColor(i < count ? "accent" : "quietText");
  }
  const bool isAll = count == int(m_starItems.size());
  m_tip3->SetActive(count == 0);
  m_rateBtn->SetActive(count > 0);
  if (count == 0) {
    m_tip1->SetText("Enjoying Pellora Vessa");
    m_tip2->SetText("How would you rate us");
  } else if (!isAll) {
    m_tip1->SetText("Your Opinion Matters");
    m_tip2->SetText("Leave us a review to let us know");
  } else {
    m_tip1->SetText("Thank You");
    m_tip2->SetText(GameHelper::HasStorePage() ? "Hou about a rating on Google Play"
                                               : "Good to know that you like it");
  }
}

void Panel_Comment::OnClickButton(SceneObject& button)
{
  if (&button == m_rateBtn.Get())
    return Rate();
  if (&button == m_closeBtn.Get())
    return CloseForGood();
  if (&button == m_tip3.Get()) {
    StatisticsHelper::Send_Dlg_Rate(Action_Dlg_Rate::next_time);
    return Hide();
  }
  for (int i = 0; i < int(m_starItems.size()); ++i) {
    if (&button == &m_starItems[i]->GetObject())
      SetStarCount(i + 1);
  }
}

void Panel_Comment::Rate()
{
  StatisticsHelper::Send_Dlg_Rate(Action_Dlg_Rate::confirm, m_starCount);
  GamePrefs::SetInt(GamePrefsKey::CommentStarCount, m_starCount);
  GamePrefs::SetBool(GamePrefsKey::IsShownCommentWindow, true);
  Hide();
  if (m_starCount < int(m_starItems.size()))
    UIManager::Instance()->ShowWindow("Panel_ContackUsTip");
  else if (GameHelper::HasStorePage())
    GameHelper::GotoComment();
}

void Panel_Comment::CloseForGood()
{
  StatisticsHelper::Send_Dlg_Rate(Action_Dlg_Rate::close);
  GamePrefs::SetBool(GamePrefsKey::IsShownCommentWindow, true);
  Hide();
}

}  // namespace vessa
