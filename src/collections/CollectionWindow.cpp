#include "collections/CollectionWindow.h"

#include <algorithm>

#include "app/PopUITaskMananger.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/events/Opening.h"
#include "framework/events/Settings.h"
#include "gallery/lists/LongPressMaskComp.h"
#include "gallery/lists/TotalListItems.h"
#include "net/NetLoadTypes.h"
#include "ui/screen/UITweenHelper.h"
#include "ui/texts/Localization.h"
#include "ui/windows/UIManager.h"

namespace vessa {

IPictureWindowAgent* CollectionWindow::Open(const std::string& className, Last& last,
                                            CollectionRequest request)
{
  // While a collection slides in, a touch can still reach another one in the list behind it.
  if (auto* const open = dynamic_cast<CollectionWindow*>(UIManager::Instance()->GetCurrentTopWindow()))
    return open;
  if (request.id.empty())
    request.id = last.id;
  if (request.id.empty())
    return nullptr;
  if (request.id != last.id)
    last = {.id = request.id};
  if (request.source)
    last.source = *request.source;
  const auto context = std::make_shared<UIWindowContextData>("", request);
  return dynamic_cast<IPictureWindowAgent*>(
      UIManager::Instance()->ShowWindow(className, context, request.playAnimation));
}

void CollectionWindow::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
}

void CollectionWindow::OnInit()
{
  Subscribe(m_backBtn->onClick, &CollectionWindow::Leave);
  ScrollViewItemSizeUtil::FitGrid(*m_list);
  Padding padding = m_list->GetPadding();
  padding.top = m_head->GetHeight();
  m_list->SetPadding(padding);
  m_list->Init();
  Subscribe(m_list->OnValueChanged, &CollectionWindow::OnScrolled);
  using namespace GameResponse;
  Subscribe(Data::onMyPictureSyncFinish, &CollectionWindow::OnPicturesChanged);
  Subscribe(Data::onPicDataRecovered, &CollectionWindow::OnPicturesChanged);
  Subscribe(Common::onDataReLoadFinish, &CollectionWindow::OnPicturesChanged);
  Subscribe(Common::onAfterEnterTomorrow, &CollectionWindow::OnPicturesChanged);
  Subscribe(UIBridge::onAccountLogoutFinish, &CollectionWindow::OnPicturesChanged);
  Subscribe(Network::onNetworkStatusChanged, &CollectionWindow::OnNetworkStatusChanged);
}

void CollectionWindow::OnBeforeShow(UIWindowContextData* showData)
{
  const auto* const request = OpenedWith<CollectionRequest>(showData);
  m_list->StopMovement();
  m_list->SetContentPosition({0, GetLast().position}, false);
  Refresh();
  if (request)
    BringIntoView(request->locationPic);
  m_music.emplace();
}

void CollectionWindow::OnAfterShow(UIWindowContextData*)
{
  RaiseShown();
  PopUITaskMananger::Instance()->SetActive(PopWindowScene::Feature, true, this);
}

void CollectionWindow::OnBeforeHide(UIWindowContextData*)
{
  m_music.reset();
}

void CollectionWindow::OnAfterHide(UIWindowContextData*)
{
  PopUITaskMananger::Instance()->SetActive(PopWindowScene::Feature, false);
  m_list->ClearImmediately();
  m_head->Release();
  m_shownId.clear();
}

void CollectionWindow::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::ScreenRightToCenter(m_contentPanel.Get(), nullptr, std::move(onComplete));
}

void CollectionWindow::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::ScreenCenterToRight(m_contentPanel.Get(), nullptr, std::move(onComplete));
}

void CollectionWindow::Leave()
{
  if (IsLock())
    return;
  RaiseLeft();
  Hide();
}

void CollectionWindow::Refresh()
{
  const auto info = GetInfo();
  m_loadingPanel->SetActive(!info);
  m_list->GetObject().SetActive(info.has_value());
  if (!info) {
    m_bar->SetAlpha(0);
    return Ask();
  }
  const bool isSame = std::exchange(m_shownId, GetId()) == GetId();
  m_head->Show(*info, isSame);
  SetLocalizationText(m_barTitle, info->title);
  if (isSame) {
    m_list->ShowData(MakeEntries());
    m_list->RefreshItem();
  } else {
    m_list->ClearData();
    for (ScrollViewItemDataPtr& entry : MakeEntries())
      m_list->AddData(std::move(entry));
    m_list->Refresh(true);
  }
  FollowList();
  OnRefreshed(isSame);
}

void CollectionWindow::Ask()
{
  if (std::exchange(m_isAsking, true))
    return;
  Load([this, id = GetId()](NetLoadResponseType result) {
    m_isAsking = false;
    if (IsShown() && (result == NetLoadResponseType::Success || id != GetId()))
      Refresh();
  });
}

void CollectionWindow::OnNetworkStatusChanged(const NetworkStatusChangedArgs& args)
{
  if (args.status != NetworkStatus::None && IsShown() && !GetInfo())
    Ask();
}

void CollectionWindow::FollowList()
{
  constexpr float sheetHeight = 340, fade = 60;
  const float y = m_list->GetContentPosition().y;
  m_head->Follow(y);
  m_bar->SetAlpha(std::clamp((y - m_head->GetHeight() + sheetHeight + barHeight) / fade, 0.0f, 1.0f));
}

void CollectionWindow::OnScrolled(Vec2 from, Vec2 to)
{
  FollowList();
  if (from == to)
    return;
  GetLast().position = to.y;
  LongPressMaskComp::CheckHideMaskWhenListScrolling(from, to);
}

PictureRowPtr CollectionWindow::MakeRow(PicDataPtr picture, DataHelper::PicTypeInUI type,
                                        std::function<void()> onTouch)
{
  PictureRowPtr row = CustomUIData::MakeSingleRow(std::move(picture), this, type);
  row->extraData.btnHandler = [onTouch = std::move(onTouch)](PictureItemClickArgs&) { onTouch(); };
  return row;
}

ScrollViewItemDataPtr CollectionWindow::MakeEntry(const PictureRowPtr& row, bool standsAlone)
{
  auto entry =
      std::make_shared<ScrollViewItemData>("GeneralPictureListItem", row, row->itemSize, standsAlone);
  entry->SetId(row->singleInfos.front().picNameID);
  return entry;
}

SceneObject* CollectionWindow::GetPictureRectTransform(const std::string& picName)
{
  return TotalListBaseItem::FindPicture(*m_list, picName);
}

std::optional<std::array<Vec3, 4>> CollectionWindow::GetListArea() const
{
  return m_list->GetViewport().GetWorldCorners();
}

// Scrolls to the picture unless all of it is visible. A visible picture must not move, because an animation
// may be about to fly to it.
void CollectionWindow::BringIntoView(const std::string& picName)
{
  const int index = picName.empty() ? -1 : m_list->FindEntry(picName, 0);
  if (index < 0)
    return;
  const ScrollViewItemData& entry = *m_list->GetDataByIndex(index);
  const float top = m_list->GetContentPosition().y + entry.GetPresetPos().y;
  const bool isInView = top <= 0 && top - entry.GetSize().y >= -m_list->GetViewport().GetRect().height;
  if (!isInView)
    m_list->MoveToItem(index);
  m_list->Refresh(true);
  FollowList();
}

}  // namespace vessa
