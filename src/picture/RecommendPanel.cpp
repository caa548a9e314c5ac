#include "picture/RecommendPanel.h"

#include "analytics/PictureEvents.h"
#include "data/ServerConfigHelper.h"
#include "gallery/foryou/ForuEndTipItem.h"
#include "gallery/lists/LongPressMaskComp.h"
#include "loading/GameAssetBackgroundLoader.h"
#include "net/NetDataHelper.h"
#include "net/RecommendData.h"
#include "picture/DetailActions.h"
#include "ui/screen/UIConst.h"

namespace vessa {

using Sizes = ScrollViewItemSizeUtil;
using RecommendAction = StatisticsHelper::Action_V_Finish_Recommend;

static constexpr float stripHeight = 80, freeAbove = 160, endItemHeight = 300, pullToClose = 200;

std::vector<std::string> RecommendPanel::ChoosePictures(const std::string& picName)
{
  constexpr std::size_t least = 6, most = 10;
  const auto type = NetDataHelper::GetRecommendDataTypeByABTest();
  const RecommendData* const data = type ? NetDataHelper::GetRecommendPictureList(picName, *type) : nullptr;
  std::vector<std::string> chosen;
  for (const std::string& name : data ? data->picList : std::vector<std::string>()) {
    if (chosen.size() < most && !name.empty() && !DataHelper::IsPictureHasPainted(name) &&
        !DataHelper::IsDisLikePicture(name))
      chosen.push_back(name);
  }
  return chosen.size() < least ? std::vector<std::string>() : chosen;
}

static void Report(RecommendAction action)
{
  StatisticsHelper::Send_V_Finish_Recommend(action, ServerConfigHelper::GetRecommendABTest());
}

void RecommendPanel::OnInit()
{
  m_contentPanel->SetHeight(GetObject().GetRect().height - freeAbove);
  m_myScrollView->Init();
  m_myScrollView->FitToScreen(false);
  Subscribe(m_myScrollView->OnTouchScrollEnd, &RecommendPanel::OnTouchScrollEnd);
  Subscribe(m_myScrollView->OnScrolling, &RecommendPanel::OnScrolling);
  Subscribe(m_strip->onClick, &RecommendPanel::Open);
  m_strip->onTriggerDragHandler.Set(this, [this] { OnSwipe(); });
  Subscribe(m_closeBtn->onClick, &RecommendPanel::Close);
  Subscribe(m_blackTotalBg->GetObject().Get<Button>()->onClick, &RecommendPanel::Close);
  Hide();
}

// Sets the pictures of the drawer and starts to load their thumbnails, so that they are ready when it opens.
void RecommendPanel::SetPictures(std::vector<std::string> picNames)
{
  m_picNames = std::move(picNames);
  m_isFilled = false;
  for (const std::string& name : m_picNames)
    GameAssetBackgroundLoader::Instance()->LoadImageIcon(name);
}

void RecommendPanel::FillList()
{
  if (std::exchange(m_isFilled, true))
    return;
  std::vector<CustomSinglePicData> pictures;
  for (const std::string& name : m_picNames)
    pictures.emplace_back(name, DataHelper::PicTypeInUI::recommend);
  const ListAdaptType adapt = Sizes::GetListAdaptType();
  std::vector<GalleryEntryPtr> entries;
  for (const PictureRowPtr& row :
       CustomUIData::PackupDatas(this, pictures, true, DataHelper::PicTypeInUI::recommend, adapt)) {
    row->extraData.btnHandler = picItemBtnHandler;
    entries.push_back(GalleryScrollView::MakeEntry(row));
  }
  if (!entries.empty())
    entries.push_back(std::make_shared<GalleryScrollViewItemData>(
        "RecommendListEndItem", ForuEndTipItem::Data([this] { OnClickEnd(); }),
        Vec2{Sizes::Get_Real_OneRawItemWidth(adapt), endItemHeight}));
  m_myScrollView->ShowData(entries);
}

void RecommendPanel::SlideTo(float height, float shade, float seconds, std::function<void()> onFinish)
{
  m_slide.Kill();
  m_slide = Tween();
  m_slide.Append(MoveTo(*m_contentPanel, {0, height}, seconds))
      .Join(FadeTo(*m_blackTotalBg, shade, seconds))
      .OnComplete(std::move(onFinish));
}

static float GetClosedHeight()
{
  return stripHeight + UIConst::GetIphoneXDistanceIfNeed(true);
}

void RecommendPanel::EnterAnimation(std::function<void()> onFinish)
{
  SlideTo(GetClosedHeight(), 0, 0.2f, std::move(onFinish));
}

void RecommendPanel::ExitAnimation(std::function<void()> onFinish)
{
  SlideTo(0, 0, 0.2f, std::move(onFinish));
}

void RecommendPanel::OnAfterHide()
{
  BaseUIComponent::OnAfterHide();
  m_slide.Kill();
  m_contentPanel->SetPosition({});
  m_blackTotalBg->SetAlpha(0);
  m_blackTotalBg->GetObject().SetActive(false);
  m_open->SetActive(false);
  m_strip->GetObject().SetActive(true);
}

void RecommendPanel::Open()
{
  if (isLock() || IsOpen())
    return;
  SetLock(true);
  m_strip->GetObject().SetActive(false);
  m_open->SetActive(true);
  m_blackTotalBg->GetObject().SetActive(true);
  FillList();
  SlideTo(m_contentPanel->GetRect().height, 1, 0.3f, [this] {
    SetLock(false);
    Report(RecommendAction::show);
  });
}

void RecommendPanel::OnSwipe()
{
  using namespace StatisticsHelper;
  if (!isLock() && !IsOpen())
    Send_V_Detail_Page(Action_V_Detail_Page::click_more, Status__V_Detail_Page::finish,
                       DetailActions::GetSourceOfTab());
  Open();
}

void RecommendPanel::Close()
{
  if (isLock() || !IsOpen())
    return;
  SetLock(true);
  m_myScrollView->StopMovement();
  SlideTo(GetClosedHeight(), 0, 0.3f, [this] {
    SetLock(false);
    m_myScrollView->SetContentPosition({}, false);
    m_blackTotalBg->GetObject().SetActive(false);
    m_open->SetActive(false);
    m_strip->GetObject().SetActive(true);
    Report(RecommendAction::close);
  });
}

void RecommendPanel::OnTouchScrollEnd()
{
  if (m_myScrollView->GetContentPosition().y < -pullToClose)
    Close();
}

void RecommendPanel::OnScrolling(bool, Vec2 from, Vec2 to)
{
  LongPressMaskComp::CheckHideMaskWhenListScrolling(from, to);
}

void RecommendPanel::OnClickEnd()
{
  Report(RecommendAction::go_gallery);
  endItemBtnHandler.Call();
}

void RecommendPanel::OnWindowAfterHide()
{
  Hide();
  SetPictures({});
  m_myScrollView->ClearImmediately();
  m_myScrollView->SetContentPosition({}, false);
}

PicPaintStatusComp* RecommendPanel::GetPicturePPSC(const std::string& picName)
{
  return m_myScrollView->FindPicturePPSC(picName);
}

std::optional<std::array<Vec3, 4>> RecommendPanel::GetListArea() const
{
  return m_myScrollView->GetViewport().GetWorldCorners();
}

}  // namespace vessa
