#include "gallery/UnfinishPicQuiklyStartComp.h"

#include <algorithm>

#include "analytics/PictureEvents.h"
#include "app/GameMainWindow.h"
#include "app/PictureTouch.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "framework/events/Common.h"
#include "framework/events/Opening.h"
#include "framework/events/Screens.h"
#include "paint/CacheExtension.h"
#include "paint/TextureHelper.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static constexpr char switchName[] = "unfinished_pic_notify",
                      switchKey[] = "unfinished_pic_notify_ABTest_Value";
static constexpr float petHeight = 180;  // height of the pet, which stands below the card
static constexpr float thumbnailSize = 120, restSeconds = 6;

bool UnfinishPicQuiklyStartComp::Has_Unfinished_Pic_Notify()
{
  return GamePrefs::GetString(switchKey) == "B";
}

void UnfinishPicQuiklyStartComp::OnRefreshNetGlobalConfig()
{
  GamePrefs::SetString(switchKey, ServerConfigHelper::GetConfig(switchName).value_or(""));
}

static bool IsUnfinished(const std::string& picName)
{
  const MyPictureInfo* const painting = DataHelper::GetMyPic(picName);
  return painting && painting->paintProgress > 0 && !painting->isFinished &&
         DataHelper::GetGenericPicData(picName);
}

void UnfinishPicQuiklyStartComp::OnInit()
{
  if (ServerConfigHelper::IsReceivedConfig())
    OnRefreshNetGlobalConfig();
  else
    // The switch's new value is stored when it arrives, but only used from the next run on.
    Subscribe(GameResponse::Common::onRefreshNetGlobalConfig,
              &UnfinishPicQuiklyStartComp::OnRefreshNetGlobalConfig);
  GetObject().SetActive(false);
  GetObject().SetPosition({GetObject().GetPosition().x, GameMainWindow::GetBottomMenuHeight() + petHeight});
  Subscribe(UIBridge::onTopWindowChanged, &UnfinishPicQuiklyStartComp::OnTopWindowChanged);
  Subscribe(m_totalBtn->onClick, &UnfinishPicQuiklyStartComp::OnClick);

  const std::string last = GamePrefs::GetString(GamePrefsKey::lastLoginEnterPicName);
  GamePrefs::SetString(GamePrefsKey::lastLoginEnterPicName, "");
  if (Has_Unfinished_Pic_Notify() && !last.empty() && IsUnfinished(last)) {
    m_picName = last;
    LoadThumbnail();
  }
}

void UnfinishPicQuiklyStartComp::LoadThumbnail()
{
  CacheExtension::LoadPictureSmart(
      m_rawImage.Get(), {.picNameID = m_picName, .priority = LoadPriority::High},
      [self = Ref<UnfinishPicQuiklyStartComp>(this), picName = m_picName](
          const std::shared_ptr<Texture>& texture, const PictureLoadContextInfo& info) {
        if (!texture)
          Log::Warning(Format("load last enter pic texture fail! pic:{0}, texType:{1}", picName,
                              int(info.picTexType)));
        else if (self && self->m_picName == picName)
          self->TakeThumbnail(texture);
      });
}

void UnfinishPicQuiklyStartComp::TakeThumbnail(const std::shared_ptr<Texture>& thumbnail)
{
  const Vec2 size = thumbnail->GetSize();
  const float shorter = std::min(size.x, size.y), scale = thumbnailSize / std::max(shorter, 1.0f);
  m_texture = TextureHelper::RenderTextureToRT(thumbnail, int(size.x * scale), int(size.y * scale), true)
                  ->GetTexture();
  CacheExtension::SetTexture(m_rawImage.Get(), m_texture, true);
  TryToShow();
}

void UnfinishPicQuiklyStartComp::CheckToShow()
{
  m_canShow = !m_picName.empty();
  TryToShow();
}

void UnfinishPicQuiklyStartComp::CheckToHide()
{
  m_canShow = false;
  if (isShown())
    Hide(true);
}

void UnfinishPicQuiklyStartComp::TryToShow()
{
  if (isShown() || !m_canShow || !m_texture || !IsUnfinished(m_picName))
    return;
  Show(true);
  StatisticsHelper::Send_ContinuePic(StatisticsHelper::Action_ContinuePic::show);
}

void UnfinishPicQuiklyStartComp::SlideTo(float x, std::function<void()> onFinish)
{
  m_slide.Kill();
  m_slide = Tween();
  m_slide.Append(MoveTo(*m_content, {x, 0}, 0.5f)).OnComplete(std::move(onFinish));
}

void UnfinishPicQuiklyStartComp::EnterAnimation(std::function<void()> onFinish)
{
  m_content->SetPosition({m_content->GetRect().width, 0});
  SlideTo(0, std::move(onFinish));
}

void UnfinishPicQuiklyStartComp::ExitAnimation(std::function<void()> onFinish)
{
  SlideTo(m_content->GetRect().width, std::move(onFinish));
}

void UnfinishPicQuiklyStartComp::OnBeforeShow()
{
  BaseUIComponent::OnBeforeShow();
  m_progress->SetFillAmount(DataHelper::GetPictureProgress(m_picName));
  UIBridge::onQuickStartShown.Raise(true);
}

void UnfinishPicQuiklyStartComp::OnAfterShow()
{
  BaseUIComponent::OnAfterShow();
  m_rest = Tween();
  m_rest.AppendInterval(restSeconds).AppendCall([this] { CheckToHide(); });
  OnTopWindowChanged();
}

// The card hides by itself after some seconds. This countdown pauses while another window covers the main
// window.
void UnfinishPicQuiklyStartComp::OnTopWindowChanged()
{
  if (UIManager::Instance()->GetCurrentTopWindow() == GameMainWindow::instance.Get())
    m_rest.Play();
  else
    m_rest.Pause();
}

void UnfinishPicQuiklyStartComp::OnBeforeHide()
{
  BaseUIComponent::OnBeforeHide();
  m_picName.clear();
  m_rest.Kill();
}

void UnfinishPicQuiklyStartComp::OnAfterHide()
{
  BaseUIComponent::OnAfterHide();
  CacheExtension::SetTexture(m_rawImage.Get(), nullptr);
  m_texture = nullptr;
  UIBridge::onQuickStartShown.Raise(false);
}

void UnfinishPicQuiklyStartComp::OnClick()
{
  if (m_picName.empty() || !AcceptsPictureTouch())
    return;
  const std::string picName = m_picName;
  CheckToHide();
  StatisticsHelper::Send_ContinuePic(StatisticsHelper::Action_ContinuePic::click);
  UIBridge::onPictureItemClick.Raise({.picName = picName,
                                      .extraData = std::make_shared<NormalPicClickExtraData>(
                                          PicViewType::QuichStart, DataHelper::PicTypeInUI::baseType)});
}

}  // namespace vessa
