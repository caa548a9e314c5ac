#include "gallery/foryou/ForuCtrl.h"

#include <algorithm>

#include "analytics/LaunchEvents.h"
#include "app/GameMainWindow.h"
#include "app/PopUITaskMananger.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "data/ServerConfigHelper.h"
#include "framework/AppConst.h"
#include "framework/events/Common.h"
#include "framework/events/NetLoad.h"
#include "framework/events/Opening.h"
#include "framework/events/Paint.h"
#include "framework/events/Screens.h"
#include "framework/tools/ParseHelper.h"
#include "gallery/NewGalleryWindow.h"
#include "net/AskUntilAnswered.h"
#include "net/NetDataHelper.h"
#include "net/NetPictureLoadManager.h"
#include "ui/windows/AfterQuiet.h"
#include "ui/windows/UIManager.h"

namespace vessa {

// Key of the preference with the tags that the player has selected. It is cleared once the server has
// received them.
static constexpr char tagsKey[] = "ForUSelectedTags";

void ForuCtrl::OnInit()
{
  using namespace GameResponse;
  NetLoad::onAfterFinishLoadGroupConfig.Subscribe(this, &ForuCtrl::CheckToShowForuTagSelect);
  Common::onAfterEnterTomorrow.Subscribe(this, &ForuCtrl::CheckToShowForuTagSelect);
  UIBridge::onClickMenue.Subscribe(this, &ForuCtrl::CheckToShowForuTagSelect);
  UIBridge::onGalleryShown.Subscribe(this, &ForuCtrl::OnGalleryShown);
  NetLoad::onFinishLoadNetPictureDataList.Subscribe(this, &ForuCtrl::OnListLoaded);
  UIBridge::onPictureItemClick.Subscribe(this, &ForuCtrl::WaitAnew);
  UIBridge::onRequestPageChange.Subscribe(this, &ForuCtrl::WaitAnew);
}

void ForuCtrl::OnGalleryShown(bool isShown)
{
  WaitAnew();
  if (!isShown)
    return;
  ++m_openGalleryCount;
  CheckToShowForuTagSelect();
}

static bool IsGalleryInFront()
{
  const auto& main = GameMainWindow::instance;
  return main && main->IsShown() && main->GetCurSelectingPanelType() == GameMainPanelType::Gallery &&
         NewGalleryWindow::m_instance;
}

static bool IsForuClass()
{
  return NewGalleryWindow::m_instance->GetCurClassId() == AppConst::kPicClassId_ForYou;
}

static int FindForuTab()
{
  const std::vector<PictureClass> tabs = NewGalleryWindow::ListTabs();
  const auto found = std::ranges::find(tabs, AppConst::kPicClassId_ForYou, &PictureClass::id);
  return found == tabs.end() ? -1 : int(found - tabs.begin());
}

void ForuCtrl::CheckToShowForuTagSelect()
{
  const auto isDue = [this] {
    return !GamePrefs::GetBool(GamePrefsKey::ForUTagSelectPopViewShown) && IsGalleryInFront() &&
           (m_openGalleryCount > 1 || IsForuClass()) && GlobalData::activeDayCount > 1 &&
           ServerConfigHelper::Get_foru_selection_test() && FindForuTab() >= 0;
  };
  PopUITaskMananger::Instance()->QueueWhenDue(
      {.window = "Panel_ForuTagSelectView", .isDue = isDue, .useUp = [] {
         GamePrefs::SetBool(GamePrefsKey::ForUTagSelectPopViewShown, true);
       }});
}

void ForuCtrl::WhenUserSelectTag(const std::vector<std::string>& tags)
{
  if (tags.empty())
    return;
  const std::string text = ParseHelper::ParseListToString(tags, ",");
  GamePrefs::SetString(tagsKey, text);
  m_isTagOnItsWay = false;  // a list that is already being loaded was requested without these tags
  StatisticsHelper::SendProperty_ForuTagSelectionn(text);
  // Requests the list even if no page shows it or it has already been loaded today.
  const AskServer ask = [](auto onAnswer) {
    NetPictureLoadManager::LoadPictureListByPullDown(
        AppConst::kPicClassId_ForYou, "For you",
        [onAnswer](NetLoadResponseType result, int) { onAnswer(result); });
  };
  m_asking = AskUntilAnswered("For you", 10, ask).Start(this);
}

std::string ForuCtrl::TakeForuTag()
{
  const std::string tags = GamePrefs::GetString(tagsKey);
  m_isTagOnItsWay = !tags.empty();
  return tags;
}

void ForuCtrl::OnListLoaded(const FinishLoadNetPictureDataListArgs& args)
{
  if (args.picClassId != AppConst::kPicClassId_ForYou || args.loadType != LoadType::RefreshAll)
    return;
  if (std::exchange(m_isTagOnItsWay, false)) {
    GamePrefs::SetString(tagsKey, "");
    m_asking.Stop();
  }
  CheckToShowForuTagSelect();
  SetEnterForuClass(true);
}

void ForuCtrl::TryToShowForuCatalogGuide()
{
  if (!IsGalleryInFront() || IsForuClass())
    return;
  MyNavigationBar& tabs = NewGalleryWindow::m_instance->GetNavigationBar();
  const int index = FindForuTab();
  const MyNavigationBarItem* const tab = index < 0 ? nullptr : tabs.GetMyNavigationBarItem(index);
  if (!tab)
    return;
  tabs.MoveToIndex(index, true);
  UIManager::Instance()->ShowWindow("Panel_Guide_ForuCatalog",
                                    std::make_shared<UIWindowContextData>("objName", tab->GetObject().name));
}

static bool IsAtTopOfForuList()
{
  const SceneObject* const list =
      IsGalleryInFront() && IsForuClass() ? NewGalleryWindow::m_instance->GetMainList() : nullptr;
  return list && list->Get<ScrollView>()->GetContentPosition().y <= 10 &&
         NewGalleryWindow::m_instance->HasMoreBelow();
}

void ForuCtrl::SetEnterForuClass(bool isNew)
{
  if (std::exchange(m_enterForuClass, isNew) != isNew)
    WaitAnew();
}

// Shows a hint on how to scroll the list "For you" when the player has been at the upper end of a new list
// for 10 seconds. Each call starts this wait anew.
void ForuCtrl::WaitAnew()
{
  m_hesitation.Stop();
  if (!m_enterForuClass)
    return;
  const auto show = [this] {
    m_enterForuClass = false;
    UIManager::Instance()->ShowWindow("Guide_GalleryDragUp");
  };
  m_hesitation = AfterQuiet(std::string(GameMainWindow::className), 10, show, &IsAtTopOfForuList).Start(this);
}

}  // namespace vessa
