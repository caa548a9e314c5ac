#include "gallery/lists/LongPressMaskComp.h"

#include "analytics/ToolEvents.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "data/UIConfigHelper.h"
#include "engine/base/PerRun.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Opening.h"
#include "framework/events/Screens.h"
#include "sdk/SDKManager.h"
#include "ui/windows/Panel_CommonTipView.h"

namespace vessa {

using enum StatisticsHelper::Long_Press_Action;

static PerRun<Ref<LongPressMaskComp>> curShowingMask;
static PerRun<std::string> currentGuidePic;

void LongPressMaskComp::OnInit()
{
  Subscribe(m_content->onClick, &LongPressMaskComp::OnContentClick);
  Subscribe(m_unlikeBtn->onClick, &LongPressMaskComp::OnUnlikeClick);
  Subscribe(m_blockBtn->onClick, &LongPressMaskComp::OnBlockBtnClick);
}

void LongPressMaskComp::Show(PicViewType viewType, const std::string& picName)
{
  if (picName.empty())
    return;
  LongPressGuideComp::SetCurrentGuidePic("");
  GamePrefs::SetBool(GamePrefsKey::HasUsedLongPress, true);
  m_picName = picName;
  m_picViewType = viewType;
  m_islike = DataHelper::IsPicMyFavourite(picName);
  Show();
  SDKManager* const sdk = SDKManager::Instance();
  if (UIConfigHelper::GetShakeSwitch() && sdk)
    sdk->DeviceVibrate(DeviceVibrateLevel::level2);
  StatisticsHelper::Send_Long_Press(picName, m_islike ? show_with_like : show_without_like);
}

void LongPressMaskComp::OnBeforeShow()
{
  BaseUIComponent::OnBeforeShow();
  ShowButtons();
  if (*curShowingMask && curShowingMask->Get() != this)
    (*curShowingMask)->Hide();
  *curShowingMask = this;
}

void LongPressMaskComp::ShowButtons()
{
  m_tween.Kill();
  m_btnsRoot->SetActive(true);
  m_likeAni->SetActive(false);
  m_blockBtn->GetObject().SetActive(m_picViewType == PicViewType::Gallery && !m_islike &&
                                    ScreenOpeners::ShowBlockedPictures.IsFilled());
  m_likeObj->SetActive(m_islike);
  m_unlikeObj->SetActive(!m_islike);
}

void LongPressMaskComp::OnBeforeHide()
{
  BaseUIComponent::OnBeforeHide();
  m_picName.clear();
  if (curShowingMask->Get() == this)
    *curShowingMask = {};
}

void LongPressMaskComp::CheckHideMaskWhenListScrolling(Vec2 lastPos, Vec2 curPos)
{
  const Vec2 moved = curPos - lastPos;
  if (*curShowingMask && std::max(std::abs(moved.x), std::abs(moved.y)) >= 1)
    (*curShowingMask)->Hide();
}

// Returns the names of all pieces of the picture's jigsaw, or only this name if it isn't a piece. Blocking a
// single piece would have no effect, because the other pieces bring back the whole jigsaw.
static std::vector<std::string> ListWithItsGroup(const std::string& picName)
{
  const auto jigsaw = DataHelper::GetJigsawPictureByPicName(picName);
  if (!jigsaw)
    return {picName};
  std::vector<std::string> names;
  for (const PicDataPtr& piece : jigsaw->GetPicList())
    names.push_back(piece->GetPicNameID());
  return names;
}

void LongPressMaskComp::OnUnlikeClick()
{
  StatisticsHelper::Send_Long_Press(m_picName, m_islike ? dislike : like);
  for (const std::string& picName : ListWithItsGroup(m_picName)) {
    if (m_islike)
      DataHelper::RemoveFavouritePic(picName);
    else
      DataHelper::RecordFavouritePic(picName);
  }
  PlayAni(!m_islike, [this] { Hide(); });
}

void LongPressMaskComp::PlayAni(bool like, std::function<void()> onfinish)
{
  m_tween.Kill();
  m_btnsRoot->SetActive(false);
  m_likeAni->SetActive(true);
  m_skeletalPlayer->SetAlpha(1);
  SceneObject& heart = m_skeletalPlayer->GetObject();
  heart.SetScale(2 / 3.0f);
  m_skeletalPlayer->PlayOnce(like ? "animation2" : "animation");
  m_tween = Tween();
  m_tween.Append(ScaleTo(heart, 1, 0.5f))
      .Insert(like ? 2 : 0.5f, FadeTo(*m_skeletalPlayer->GetAnimPlayer(), 0, 0.5f).With(Ease::OutCubic))
      .OnComplete([this, onfinish] {
        m_likeAni->SetActive(false);
        onfinish();
      });
}

void LongPressMaskComp::OnBlockBtnClick()
{
  StatisticsHelper::Send_Long_Press(m_picName, block);
  if (!m_picName.empty()) {
    if (!GamePrefs::GetBool(GamePrefsKey::IsShownUnlikeToast)) {
      GamePrefs::SetBool(GamePrefsKey::IsShownUnlikeToast, true);
      Panel_CommonTipView::ShowView("You can unblock pictures in Settings -> Blocked Pictures.");
    }
    DataHelper::AddDislikePicture(ListWithItsGroup(m_picName));
  }
  Hide();
}

void LongPressGuideComp::OnInit()
{
  Subscribe(UIBridge::onLongPressGuidePicChanged, &LongPressGuideComp::CheckSelf);
  m_timer = &GetObject().GetOrAdd<FullViewTimer>();
  Subscribe(m_timer->onSeen, &LongPressGuideComp::OnSeen);
  Hide();
}

void LongPressGuideComp::SetPicName(const std::string& pic, Ref<IPictureWindowAgent> window)
{
  m_window = std::move(window);
  if (std::exchange(m_picName, pic) != pic)
    CheckSelf();
}

void LongPressGuideComp::SetCurrentGuidePic(const std::string& picName)
{
  *currentGuidePic = picName;
  UIBridge::onLongPressGuidePicChanged.Raise({});
}

void LongPressGuideComp::CheckToSetLongPressGuidePic(const std::string& picture)
{
  const bool mayShow = GlobalData::activeDayCount > 1 &&
                       !GamePrefs::GetBool(GamePrefsKey::IsShownLongPressGuideToast) &&
                       !GamePrefs::GetBool(GamePrefsKey::HasUsedLongPress);
  SetCurrentGuidePic(mayShow ? picture : "");
}

void LongPressGuideComp::CheckSelf()
{
  const bool isMeant = !currentGuidePic->empty() && *currentGuidePic == m_picName;
  if (isMeant)
    // Hides the hint on all pictures, before the lines below show it on this one.
    SetCurrentGuidePic("");
  if (isMeant != isShown())
    SetActive(isMeant);
}

void LongPressGuideComp::OnAfterShow()
{
  BaseUIComponent::OnAfterShow();
  m_skeletalPlayer->PlayLooped();
  m_timer->Start(m_window, {{.seconds = 1}});
}

void LongPressGuideComp::OnSeen()
{
  GamePrefs::SetBool(GamePrefsKey::IsShownLongPressGuideToast, true);
}

void LongPressGuideComp::OnAfterHide()
{
  BaseUIComponent::OnAfterHide();
  m_skeletalPlayer->Stop();
}

}  // namespace vessa
