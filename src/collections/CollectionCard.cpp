#include "collections/CollectionCard.h"

#include "app/PictureTouch.h"
#include "framework/events/Data.h"
#include "ui/texts/Localization.h"

namespace vessa {

void CollectionCard::OnInit()
{
  ScrollViewItem::OnInit();
  Subscribe(m_totalBtn->onClick, &CollectionCard::OnClick);
  m_timer = &GetObject().GetOrAdd<FullViewTimer>();
  Subscribe(m_timer->onSeen, &CollectionCard::OnSeen);
  Subscribe(GameResponse::Data::onMyPictureSyncFinish, &CollectionCard::OnRefresh);
  m_cover->onFinishLoadTexture.Set(this, [this](bool isThere) { OnCoverLoaded(isThere); });
}

void CollectionCard::OnRefreshData(int, const std::any& data)
{
  m_data = std::any_cast<const Data&>(data);
  const float scale = GetObject().GetRect().width / m_scaleRoot->GetRect().width;
  m_scaleRoot->SetScale({scale, scale, scale});
  m_timer->Stop();
  const auto info = GetInfo();
  m_cover->LoadPicture(info ? info->listPic : "");
  OnRefresh();
}

void CollectionCard::OnRefresh()
{
  const auto info = GetInfo();
  if (!info)
    return;
  SetLocalizationText(m_title, info->title);
  m_txt_Count->SetText(info->count);
  m_newTag->SetActive(info->isNew);
  m_painted->SetShare(info->share);
}

void CollectionCard::OnRecycle()
{
  m_timer->Stop();
  m_cover->ReleaseTexture(true);
  m_data = {};
}

void CollectionCard::OnCoverLoaded(bool isThere)
{
  if (isThere && !m_data.id.empty() && !IsShowReported())
    m_timer->Start(m_data.window, {{.seconds = 1}});
}

void CollectionCard::OnClick()
{
  if (AcceptsPictureTouch())
    Open();
}

}  // namespace vessa
