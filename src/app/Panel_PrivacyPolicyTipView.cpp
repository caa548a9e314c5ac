#include "app/Panel_PrivacyPolicyTipView.h"

#include <algorithm>

#include "analytics/DialogEvents.h"
#include "app/GameHelper.h"
#include "config/Texts.h"
#include "data/GamePrefs.h"
#include "engine/base/Format.h"
#include "engine/files/Settings.h"
#include "framework/events/NetLoad.h"
#include "framework/tools/ParseHelper.h"
#include "sdk/SDKManager.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using DataHelper::GetLocalizationText;
using StatisticsHelper::Send_PrivacyPolicyTipView;
using TipAction = StatisticsHelper::Action_PrivacyPolicyTipView;

static constexpr char terms[] = "Terms of Use";
static constexpr char privacy[] = "Privacy Policy";

BaseWindow* Panel_PrivacyPolicyTipView::ShowView()
{
  return UIManager::Instance()->ShowWindow<Panel_PrivacyPolicyTipView>();
}

static std::string GetHelpSection(Panel_PrivacyPolicyTipView::FAQ_Location_Type location)
{
  using enum Panel_PrivacyPolicyTipView::FAQ_Location_Type;
  switch (location) {
    case picture:
      return "#app-picture";
    case items:
      return "#app-items";
    case other:
      return "#app-other";
    default:
      return "";
  }
}

void Panel_PrivacyPolicyTipView::OpenUrl_FAQ(FAQ_Location_Type location)
{
  if (const std::string page = Settings::Get("help-page"); !page.empty())
    SDKManager::Instance()->OpenWebView(page + GetHelpSection(location),
                                        GetLocalizationText("subscription FAQ"));
}

void Panel_PrivacyPolicyTipView::OnInit()
{
  m_orgin_txt_height = m_panel->GetRect().height;
  Subscribe(m_hrefTxt->onHrefClick, &Panel_PrivacyPolicyTipView::OnHrefClick);
  Subscribe(GameResponse::NetLoad::onAfterFinishLoadLanguageConfig, &Panel_PrivacyPolicyTipView::RefreshText);
  RefreshText();
}

static std::string MakeId(const char* key)
{
  return ParseHelper::Replace(key, " ", "");
}

// Translates the text and adapts the panel's height to its length.
void Panel_PrivacyPolicyTipView::RefreshText()
{
  constexpr float leastHeight = 920;
  const std::string sentence = GetLocalizationText("We have updated our Terms of Use and Privacy Policy.");
  const auto link = [](const char* key) {
    return Format("<a href={0}>{1}</a>", MakeId(key), GetLocalizationText(key));
  };
  m_hrefTxt->SetImageText(Format(sentence, link(terms), link(privacy)));
  m_txt->SetText(Format(sentence, GetLocalizationText(terms), GetLocalizationText(privacy)));
  const Rect room = m_txt->GetObject().GetRect();
  m_panel->SetHeight(
      std::max(leastHeight, m_orgin_txt_height + m_txt->GetPreferredSize(room.width).y - room.height));
}

void Panel_PrivacyPolicyTipView::OnShow(UIWindowContextData*)
{
  Send_PrivacyPolicyTipView(TipAction::show);
}

void Panel_PrivacyPolicyTipView::OnHrefClick(const std::string& target)
{
  if (target == MakeId(terms)) {
    Send_PrivacyPolicyTipView(TipAction::click_terms);
    GameHelper::OpenUrl_TermsService();
  } else if (target == MakeId(privacy)) {
    Send_PrivacyPolicyTipView(TipAction::clikc_privacy);
    GameHelper::OpenUrl_PrivacyPolicy();
  }
}

void Panel_PrivacyPolicyTipView::OnClickButton(SceneObject& button)
{
  if (&button == m_btn.Get())
    Accept();
}

void Panel_PrivacyPolicyTipView::Accept()
{
  Send_PrivacyPolicyTipView(TipAction::click_accept);
  GamePrefs::SetBool("hasAgreePrivacyPolicy", true);
  SDKManager::Instance()->SetPersonalizedAds(true);
  Hide();
}

}  // namespace vessa
