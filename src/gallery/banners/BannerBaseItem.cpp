#include "gallery/banners/BannerBaseItem.h"

#include "analytics/ToolEvents.h"
#include "app/GameHelper.h"
#include "app/InnerLinkHelper.h"
#include "app/PictureTouch.h"
#include "data/ConfigParserUtil.h"
#include "sdk/SDKManager.h"

namespace vessa {

bool BannerBaseItem::CanShow(const NetBannerConfig& config)
{
  return config.bannerType == NetBannerType::innerlink ? InnerLinkHelper::CanOffer(config.action)
                                                       : !config.picId.empty();
}

void BannerBaseItem::OnCreated()
{
  Subscribe(GetObject().Get<ScaleButton>()->onClick, &BannerBaseItem::OnClick);
}

static void ShowText(LocalizationAgent& text, const std::string& key)
{
  text.GetObject().SetActive(!key.empty());
  text.SetText(key);
}

void BannerBaseItem::SetItem(const NetBannerConfig& config)
{
  if (config == m_config)
    return;
  m_config = config;
  ShowText(*m_title, config.titleKey);
  ShowText(*m_des, config.descKey);
  ShowText(*m_label, config.btnText);
  m_button->SetActive(!config.btnText.empty() && !config.btnColor.empty());
  m_face->SetColor(ConfigParserUtil::StringToIntRGBAColor(config.btnColor));
  LoadPicture();
}

void BannerBaseItem::LoadPicture()
{
  if (IsReady())
    return;
  m_picture->onFinishLoadTexture.Set(this, [this](bool hasCome) {
    const bool wasReady = m_isReady;
    m_isReady |= hasCome;
    if (!wasReady)
      onLoaded.Raise(hasCome);
  });
  m_picture->LoadPicture(m_config.picId);
}

void BannerBaseItem::OnClick()
{
  if (!AcceptsPictureTouch())
    return;
  using namespace StatisticsHelper;
  Send_MainView_TopBannerEvent(Action_MainView_TopBanner::bannerclick, GetBannerId());
  switch (m_config.bannerType) {
    case NetBannerType::innerlink:
      return InnerLinkHelper::Open(m_config.action, InnerLinkSourceType::banner);
    case NetBannerType::outerlink:
      return GameHelper::OpenBannerOutLink(m_config.action);
    case NetBannerType::outerWebLink:
      return SDKManager::Instance()->OpenUrl(m_config.action);
    case NetBannerType::show:
      return;
  }
}

}  // namespace vessa
