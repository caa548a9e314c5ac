#include "support/Panel_BillboardView.h"

#include <algorithm>

#include "analytics/ToolEvents.h"
#include "config/Texts.h"
#include "data/ConfigParserUtil.h"
#include "engine/base/Format.h"
#include "framework/CInput.h"
#include "framework/events/Data.h"
#include "ui/screen/GameUtilUI.h"
#include "ui/screen/UITweenHelper.h"
#include "ui/texts/CountDownAgent.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using StatisticsHelper::Action_ActEventsNotification;
using StatisticsHelper::Send_ActEventsNotification;

// Heights of a page's bright upper area, in canvas units: above a short text, and above a long text, which
// stands on a sheet. The second area ends behind the sheet's round corners; a taller one would shine through
// the sheet's edge.
static constexpr float brightAboveText = 800, brightAboveSheet = 272;

void BillboardItem::OnInit()
{
  Subscribe(m_btn->onClick, &BillboardItem::OnBtnClick);
  m_rawimageBg->onFinishLoadTexture.Set(this, [this](bool hasCome) {
    m_bgLoadingObj->SetActive(false);
    m_defaultBg->SetActive(!hasCome);
  });
}

void BillboardItem::OnRefreshData(int, const std::any& data)
{
  const BulletinConfig& config = std::any_cast<const BillboardItemData&>(data).config;
  ShowPictures(config);
  m_title_content->SetText(config.titleKey);
  const bool isLong = config.mainPicName.empty();
  m_desPanel->SetActive(!isLong);
  m_desPanel_long->SetActive(isLong);
  m_bright->SetHeight(isLong ? brightAboveSheet : brightAboveText);
  ShowDescription(config);
  ShowButton(config);
}

// Shows the description. In a text such as "It ends in {0}", the remaining time of the event is updated each
// second.
void BillboardItem::ShowDescription(const BulletinConfig& config)
{
  ImageText& element = config.mainPicName.empty() ? *m_desTxt_long : *m_desTxt;
  const std::string text = DataHelper::GetLocalizationText(config.descKey);
  element.SetImageText(text);
  element.SetEvenDigits(false);
  CountDownAgent& countDown = GetObject().GetOrAdd<CountDownAgent>();
  countDown.m_actionPreSecond.Clear();
  const auto end = BulletinButton::GetEnd(config.type, config.action);
  if (!end)
    return;
  countDown.m_actionPreSecond.Set(this, [&element, text](TimeSpan rest) {
    element.SetImageText(Format(text, GameUtil::GetTimeShowStr(rest)));
    // In the last hour the text changes each second. Digits of equal width keep it from jittering.
    element.SetEvenDigits(rest.TotalHours() <= 1);
  });
  countDown.SetEndTime(*end);
}

void BillboardItem::ShowPictures(const BulletinConfig& config)
{
  ReleaseAllPic();
  m_icon_content_panel->SetActive(!config.mainPicName.empty());
  m_defaultBg->SetActive(true);
  m_bgLoadingObj->SetActive(!config.bgPicName.empty());
  m_icon_content->LoadPicture(config.mainPicName);
  m_rawimageBg->LoadPicture(config.bgPicName);
}

void BillboardItem::ShowButton(const BulletinConfig& config)
{
  static const Color defaultColor(154 / 255.0f, 91 / 255.0f, 213 / 255.0f, 1);
  const Color color =
      config.btnColor.empty() ? defaultColor : ConfigParserUtil::StringToIntRGBAColor(config.btnColor);
  const bool isLight = 0.3f * color.r + 0.59f * color.g + 0.11f * color.b > 0.55f;
  m_btnFace->SetColor(color);
  m_btnTxt->SetText(BulletinButton::GetCaptionKey(config.type, config.action, config.btnKey));
  m_btnTxt->GetObject().Get<Text>()->SetStyleColor(isLight ? "text:light" : "onSecond");
}

void BillboardItem::ReleaseAllPic()
{
  m_icon_content->ReleaseTexture(false);
  m_rawimageBg->ReleaseTexture(false);
}

void BillboardItem::OnBtnClick()
{
  const auto* const data = std::any_cast<BillboardItemData>(&GetMyData());
  if (data && CInput::touchCount() <= 1)
    data->btnClickHandle(data->config);
}

BaseWindow* Panel_BillboardView::ShowView(int locationId)
{
  const auto context = std::make_shared<UIWindowContextData>();
  context->Add("locationId", locationId);
  return UIManager::Instance()->ShowWindow<Panel_BillboardView>(context);
}

void Panel_BillboardView::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Normal2;
  property.bgMaskMode = UIWindowBgMaskMode::Black;
  property.bgMaskAlpha = 0.6f;
}

void Panel_BillboardView::OnInit()
{
  m_pageView->Init();
  Subscribe(m_pageView->OnBeginScrollToItem, &Panel_BillboardView::OnBeginScrollToItem);
}

void Panel_BillboardView::OnBeforeShow(UIWindowContextData* showData)
{
  const int* const locationId = OpenedWith<int>(showData, "locationId");
  ShowPages(locationId ? *locationId : -1);
  Send_ActEventsNotification(Action_ActEventsNotification::dlg_show, m_currentId);
  SubscribeWhileShown(GameResponse::Data::onNeedShowBulletinChanged,
                      &Panel_BillboardView::OnNeedShowBulletinChanged);
  NetDataHelper::RecordBulletinsHaveShow();
}

void Panel_BillboardView::OnAfterHide(UIWindowContextData*)
{
  m_pageView->ClearImmediately();
  listData.clear();
  m_currentId = -1;
}

void Panel_BillboardView::ShowPages(int id)
{
  listData = NetDataHelper::GetAllNeedShowBulletinConfig();
  m_pageView->StopScroll();
  m_pageView->ClearImmediately();
  const Vec2 size = m_pageView->GetViewport().GetRect().Size();
  const auto onClick = [this](const BulletinConfig& config) { OnItemClick(config); };
  for (const BulletinConfig& config : listData)
    m_pageView->AddData(
        std::make_shared<ScrollViewItemData>("BillboardItem", BillboardItemData{config, onClick}, size));
  const auto page = std::ranges::find(listData, id, &BulletinConfig::id);
  const int index = id < 1 || page == listData.end() ? 0 : int(page - listData.begin());
  m_pageView->InitItem(index);
  SetCurrentPage(index);
}

void Panel_BillboardView::SetCurrentPage(int index)
{
  const int count = int(listData.size());
  m_currentId = index < count ? listData[index].id : -1;
  m_pointComp->Show(count, index);
  m_preBtn->SetActive(index > 0);
  m_nextBtn->SetActive(index < count - 1);
}

void Panel_BillboardView::OnBeginScrollToItem(ScrollViewItem* page, bool)
{
  SetCurrentPage(page->GetDataIndex());
}

// Shows the bulletins that are visible now. If there is none left, the present pages stay visible.
void Panel_BillboardView::OnNeedShowBulletinChanged()
{
  if (NetDataHelper::GetAllNeedShowBulletinConfig().empty())
    return;
  NetDataHelper::RecordBulletinsHaveShow();
  ShowPages(m_currentId);
}

void Panel_BillboardView::Turn(int pages)
{
  const auto page = std::ranges::find(listData, m_currentId, &BulletinConfig::id);
  const int index = int(page - listData.begin()) + pages;
  if (m_currentId > 0 && CInput::touchCount() <= 1 && index >= 0 && index < int(listData.size()))
    m_pageView->ScrollToItem(index);
}

void Panel_BillboardView::OnClickButton(SceneObject& button)
{
  if (&button == m_preBtn.Get())
    Turn(-1);
  else if (&button == m_nextBtn.Get())
    Turn(1);
  else if (&button == m_closeBtn.Get())
    Leave();
}

void Panel_BillboardView::OnItemClick(BulletinConfig config)
{
  if (IsLock())
    return;
  Hide();
  Send_ActEventsNotification(Action_ActEventsNotification::click_dlg_btn, config.id);
  NetDataHelper::OnButtonClick_Bulletin(config);
}

void Panel_BillboardView::Leave()
{
  Send_ActEventsNotification(Action_ActEventsNotification::click_close, m_currentId);
  Hide();
}

void Panel_BillboardView::OnClickBgMask()
{
  if (listData.empty())
    Hide();
}

void Panel_BillboardView::OnAndroidBackDown()
{
  if (!IsLock())
    Leave();
}

void Panel_BillboardView::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::CanvasAlphaOpen(m_content.Get(), std::move(onComplete));
}

void Panel_BillboardView::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::CanvasAlphaClose(m_content.Get(), std::move(onComplete));
}

}  // namespace vessa
