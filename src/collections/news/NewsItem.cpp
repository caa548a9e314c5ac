#include "collections/news/NewsItem.h"

#include <algorithm>

#include "analytics/DialogEvents.h"
#include "app/GameHelper.h"
#include "app/InnerLinkHelper.h"
#include "app/PictureTouch.h"
#include "collections/news/FeatureAndEventRedPointCheckCtrl.h"
#include "gallery/lists/ScrollViewItemSizeUtil.h"
#include "net/NetDataHelper.h"
#include "net/NetEventConfig.h"
#include "ui/texts/Localization.h"

namespace vessa {

static constexpr float regularShowTime = 3;

void NewsItem::OnInit()
{
  ScrollViewItem::OnInit();
  const float scale = ScrollViewItemSizeUtil::GetOneRawScale(ScrollViewItemSizeUtil::GetListAdaptType());
  m_scaleRoot->SetScale({scale, scale, scale});
  Subscribe(m_btn->onClick, &NewsItem::OnClick);
  m_timer = &GetObject().GetOrAdd<FullViewTimer>();
  Subscribe(m_timer->onSeen, &NewsItem::OnSeen);
  m_picture->onFinishLoadTexture.Set(this, [this](bool isThere) { ShowOnImage(isThere); });
}

void NewsItem::ShowOnImage(bool isImage)
{
  for (const Ref<Text>& text : {m_titleTex, m_contentTex})
    text->SetStyleColor(isImage ? "onPaper" : "text");
}

static bool IsInnerLink(const std::string& link)
{
  return InnerLinkHelper::ParseActionStringToInnerBannerActionData(link).bannerGotoType !=
         BannerInnerGotoType::invaild;
}

const NetEventConfig* NewsItem::GetConfig() const
{
  const auto* const news = NetDataHelper::GetNetEventConfigs();
  if (!news)
    return nullptr;
  const auto found = std::ranges::find(*news, m_data.newsId, &NetEventConfig::newsId);
  return found == news->end() ? nullptr : &*found;
}

void NewsItem::OnRefreshData(int, const std::any& data)
{
  m_data = std::any_cast<const Data&>(data);
  m_timer->Stop();
  const NetEventConfig* const config = GetConfig();
  ShowOnImage(false);
  m_picture->LoadPicture(config ? config->picId : "");
  OnRefresh();
  if (m_newFlag->IsActive())
    m_timer->Start(m_data.window, {{.seconds = regularShowTime}});
}

void NewsItem::OnRefresh()
{
  const NetEventConfig* const config = GetConfig();
  if (!config)
    return;
  SetLocalizationText(m_titleTex, config->title);
  SetLocalizationText(m_contentTex, config->desc);
  const std::string& link = config->deepLink;
  SetLocalizationText(m_buttonTex, InnerLinkHelper::GetButtonKey(link, config->buttonText));
  m_newFlag->SetActive(FeatureAndEventRedPointCheckCtrl::IsNew(*config));
  // An item without a working link, such as one about a past event, can be read but has no button.
  const bool leadsSomewhere = !link.empty() && (!IsInnerLink(link) || InnerLinkHelper::CanOpen(link));
  m_btn->SetInteractable(leadsSomewhere);
  m_button->SetActive(leadsSomewhere);
}

void NewsItem::OnRecycle()
{
  m_timer->Stop();
  m_picture->ReleaseTexture(true);
  m_data = {};
}

// The mark "new" stays visible until the list is refreshed.
void NewsItem::OnSeen()
{
  NetDataHelper::RemovedEventConfigNewTag(m_data.newsId);
}

void NewsItem::OnClick()
{
  const NetEventConfig* const config = GetConfig();
  if (!config || !AcceptsPictureTouch())
    return;
  NetDataHelper::RemovedEventConfigNewTag(config->newsId);
  m_newFlag->SetActive(false);
  if (!IsInnerLink(config->deepLink))
    return GameHelper::OpenFaceBook(config->deepLink);
  StatisticsHelper::Send_LinkToFacebook(StatisticsHelper::Scenes_LinkToFacebook::news, config->deepLink);
  InnerLinkHelper::Open(config->deepLink, InnerLinkSourceType::news);
}

}  // namespace vessa
