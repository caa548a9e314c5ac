#include "gallery/NewPicturesTip.h"

#include <algorithm>

#include "app/GameMainWindow.h"
#include "app/PopUITaskMananger.h"
#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "engine/base/Format.h"
#include "engine/input/Input.h"
#include "framework/events/Screens.h"
#include "gallery/DayRecord.h"
#include "gallery/NewGalleryWindow.h"
#include "net/NetDataHelper.h"
#include "ui/texts/LocalizationAgent.h"
#include "ui/windows/UIManager.h"

namespace vessa {

namespace {

// Key of a preference. It holds the names of the gallery classes (tabs) whose notice isn't shown again today,
// each after a comma.
constexpr char recordKey[] = "GalleryClassTodayHasShowNewPictureTip";

bool HadTipToday(const std::string& className)
{
  return (DayRecord::Read(recordKey) + ",").find("," + className + ",") != std::string::npos;
}

// Returns how many pictures of the class were released today or on days that the player has missed. Pictures
// that he has painted don't count, because lists can contain older pictures again. The dates come from the
// server's data, because pictures that ship with the game have none.
int CountNewPictures(int classId)
{
  const auto* const names = NetDataHelper::GetNetPictureList(classId);
  if (!names)
    return 0;
  const DateTime today = DataHelper::GetDate(), lastLogin = GlobalData::lastLoginDateTimeCache;
  return int(std::ranges::count_if(*names, [&](const std::string& name) {
    const PicDataPtr picture = NetDataHelper::GetGalleryPictureData(name);
    return picture && !DataHelper::IsPictureHasPainted(name) &&
           (picture->GetUnlockDate().Date() == today || picture->GetUnlockDate() > lastLogin);
  }));
}

}  // namespace

NewPicturesTip::ListState NewPicturesTip::GetState(int classId)
{
  const auto* const names = NetDataHelper::GetNetPictureList(classId);
  if (!names || names->empty())
    return {};
  return {names->size(), names->front(), names->back(), DataHelper::GetDate()};
}

void NewPicturesTip::CloseImmediately()
{
  m_waiting.Stop();
  m_seq_newPic.Complete();
}

// Whether the player can see the notice. No window, coming pop-up, other tab or change of tabs may be in the
// way, and he must have touched something since the game started or the day began.
bool NewPicturesTip::IsSeen() const
{
  return IsActive() && !GameMainWindow::instance->IsTweeningPanel() &&
         UIManager::Instance()->IsAtRestOnTop(GameMainWindow::className) &&
         !PopUITaskMananger::Instance()->IsAboutToOpen(PopWindowScene::Main) &&
         Input::GetLastUse() > NewGalleryWindow::m_instance->GetMorning();
}

Routine NewPicturesTip::WaitForPlayer(NewPicturesTip* self, PictureClass picClass)
{
  co_yield Until{[self] { return self->IsSeen(); }};
  self->CheckToShow(picClass);
}

// Shows a notice with the number of new pictures in the class, if there are any, at most once a day. In the
// player's first run all pictures are new, so the class is only marked as handled for this day.
void NewPicturesTip::CheckToShow(const PictureClass& picClass)
{
  const bool listsNewPictures =
      !picClass.IsSelcetSetClass() && !picClass.IsFeatureClass() && !picClass.IsFacebookClass();
  if (picClass.id < 0 || !listsNewPictures || picClass.name.empty() ||
      NetDataHelper::IsNeedRequestData(picClass.id) || HadTipToday(picClass.name))
    return;
  const ListState state = GetState(picClass.id);
  if (m_withoutNews[picClass.id] == state)
    return;
  const int count = CountNewPictures(picClass.id);
  if (count == 0) {
    m_withoutNews[picClass.id] = state;
    return;
  }
  const bool isNewUser = GlobalData::OfThisRun().isNewUser;
  if (!isNewUser && !IsSeen()) {
    m_waiting.Stop();
    m_waiting = WaitForPlayer(this, picClass).Start(this);
    return;
  }
  if (!isNewUser)
    GameResponse::UI::onRequestAddPicTip.Raise(
        {Format(LocalizationAgent::GetText("new pictures added"), count)});
  DayRecord::Write(recordKey, DayRecord::Read(recordKey) + "," + picClass.name);
}

void NewPicturesTip::OnRequestAddPicTip(const RequestAddPicTipArgs& args)
{
  if (m_seq_newPic.IsActive())
    return;
  m_txt_newPicTip->SetText(args.str);
  m_seq_newPic = Tween()
                     .Append(NumberTo(0, 1, 1, [this](float share) { Place(share); }))
                     .AppendInterval(2)
                     .Append(NumberTo(1, 0, 1, [this](float share) { Place(share); }));
}

void NewPicturesTip::Place(float share)
{
  const float height = m_rect_addTips->GetRect().height;
  m_cg_addTips->SetAlpha(share);
  m_rect_addTips->SetPosition({0, height * (1 - share)});
}

}  // namespace vessa
