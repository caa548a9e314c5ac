#include "gallery/tabs/Panel_TitleDragSortView.h"

#include <algorithm>
#include <cmath>

#include "analytics/LaunchEvents.h"
#include "data/DataHelper.h"
#include "engine/base/Clock.h"
#include "framework/CInput.h"
#include "framework/events/Data.h"
#include "gallery/NewGalleryWindow.h"
#include "net/NetDataHelper.h"
#include "ui/screen/UITweenHelper.h"
#include "ui/windows/UIManager.h"

namespace vessa {

// If the list can scroll, a tile must be held for this many seconds before a drag lifts it.
static constexpr float heldBeforeLift = 0.2f;
// A lifted tile that is this close to the upper or lower end scrolls the list, at this speed per second.
static constexpr float edge = 120, edgeSpeed = 900;

void Panel_TitleDragSortView::ShowView(Group& sortButton)
{
  const auto context = std::make_shared<UIWindowContextData>();
  context->Add("data", Ref<Group>(&sortButton));
  UIManager::Instance()->ShowWindow<Panel_TitleDragSortView>(context);
}

void Panel_TitleDragSortView::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
  property.bgMaskMode = UIWindowBgMaskMode::Black;
  property.bgMaskAlpha = 0.5f;
}

void Panel_TitleDragSortView::OnInit()
{
  const float width = m_list->GetContent().GetRect().width, tile = m_tile->GetObject().GetRect().width;
  m_columns = std::max(int((width + m_space.x) / (tile + m_space.x)), 2);
  m_space.x = (width - tile * float(m_columns)) / float(m_columns - 1);
  m_tile->GetObject().SetActive(false);
  Subscribe(GameResponse::Data::onPicClassListChanged, &Panel_TitleDragSortView::OnPicClassListChanged);
}

// Makes the window's content cover the gallery from the tab bar down.
void Panel_TitleDragSortView::OnBeforeShow(UIWindowContextData* showData)
{
  const auto* const sortButton = OpenedWith<Ref<Group>>(showData, "data");
  m_sortButton = sortButton ? *sortButton : Ref<Group>();
  if (NewGalleryWindow::m_instance) {
    Place place = m_content->GetPlace();
    place.size.y = -NewGalleryWindow::m_instance->GetTopArea().GetTabsTop();
    m_content->SetPlace(place);
  }
  SetLifted(nullptr);
  SetOrder(NewGalleryWindow::ListTabs());
  m_shownOrder = GetOrder();
  PlaceTiles(false);
  m_list->SetContentPosition({});
}

void Panel_TitleDragSortView::OnBeforeHide(UIWindowContextData*)
{
  Drop();
  SaveResult();
}

Panel_TitleDragSortView::Classes Panel_TitleDragSortView::GetOrder() const
{
  Classes order;
  for (const auto& tile : m_tiles)
    order.push_back(tile->GetPictureClass());
  return order;
}

// Shows tiles for these classes. Tiles that are still needed keep their objects, because the player may be
// dragging one of them.
void Panel_TitleDragSortView::SetOrder(const Classes& order)
{
  std::vector<Ref<TitleItem>> old = std::exchange(m_tiles, {});
  for (const PictureClass& picClass : order) {
    const auto known =
        std::ranges::find_if(old, [&](auto& tile) { return tile->GetPictureClass().id == picClass.id; });
    if (known != old.end()) {
      m_tiles.push_back(*known);
      old.erase(known);
    } else {
      SceneObject& copy = m_tile->GetObject().CopyTo(m_list->GetContent());
      copy.name = "tile" + std::to_string(picClass.id);
      copy.SetActive(true);
      m_tiles.push_back(copy.Get<TitleItem>());
      m_tiles.back()->MoveTo(GetPlace(int(m_tiles.size()) - 1), false);
    }
    m_tiles.back()->SetPictureClass(picClass);
  }
  for (const auto& gone : old) {
    if (gone == m_lifted)
      SetLifted(nullptr);
    gone->GetObject().DestroyNow();
  }
}

// The server's list of classes can arrive while the player sorts the tabs. His changes are kept, and new
// classes are inserted at the index that they have in the new list.
void Panel_TitleDragSortView::OnPicClassListChanged(const PicClassListChangedArgs& args)
{
  if (!args.isConfigChange || !IsShown())
    return;
  const Classes tabs = NewGalleryWindow::ListTabs();
  Classes order = GetOrder();
  if (order == m_shownOrder) {
    order = tabs;
  } else {
    std::erase_if(order, [&](const PictureClass& one) {
      return std::ranges::find(tabs, one.id, &PictureClass::id) == tabs.end();
    });
    for (int i = 0; i < int(tabs.size()); ++i) {
      if (std::ranges::find(order, tabs[i].id, &PictureClass::id) == order.end())
        order.insert(order.begin() + std::min(i, int(order.size())), tabs[i]);
    }
  }
  SetOrder(order);
  m_shownOrder = tabs;
  PlaceTiles(true);
}

static void ReportOrder()
{
  std::vector<int> ids;
  for (const PictureClass& picClass : *NetDataHelper::GetAllPicClass())
    ids.push_back(picClass.id);
  StatisticsHelper::SendProperty_Category_Settings(ids);
}

// Saves the order if the player has changed it. Classes without a tab keep their places in the complete list.
void Panel_TitleDragSortView::SaveResult()
{
  const Classes order = GetOrder();
  const auto* const all = NetDataHelper::GetAllPicClass();
  if (!all || order == m_shownOrder)
    return;
  Classes list = *all;
  auto next = order.begin();
  for (PictureClass& picClass : list) {
    if (NewGalleryWindow::HasPage(picClass))
      picClass = *next++;
  }
  m_shownOrder = order;
  NetDataHelper::SaveCustomPicClass(list);
  ReportOrder();
}

void Panel_TitleDragSortView::Reset()
{
  if (m_lifted || !DataHelper::CheckAndSetClickGolalCD())
    return;
  NetDataHelper::ClearCustomList();
  ReportOrder();
  SetOrder(NewGalleryWindow::ListTabs());
  m_shownOrder = GetOrder();
  PlaceTiles(true);
}

// Returns the centre of a slot, relative to the list's upper left corner.
Vec2 Panel_TitleDragSortView::GetPlace(int slot) const
{
  const Vec2 size = m_tile->GetObject().GetRect().Size(), step = size + m_space;
  return {float(slot % m_columns) * step.x + size.x / 2, -(float(slot / m_columns) * step.y + size.y / 2)};
}

int Panel_TitleDragSortView::FindSlot(Vec2 place) const
{
  const Vec2 step = m_tile->GetObject().GetRect().Size() + m_space;
  const int column = std::clamp(int(std::floor(place.x / step.x)), 0, m_columns - 1);
  const int row = std::max(int(std::floor(-place.y / step.y)), 0);
  const int first = int(std::ranges::count_if(m_tiles, [](auto& tile) { return tile->IsLocked(); }));
  return std::clamp(row * m_columns + column, std::min(first, int(m_tiles.size()) - 1),
                    int(m_tiles.size()) - 1);
}

void Panel_TitleDragSortView::PlaceTiles(bool animate)
{
  for (int i = 0; i < int(m_tiles.size()); ++i) {
    if (m_tiles[i] == m_lifted)
      m_hole->SetPosition(GetPlace(i));
    else
      m_tiles[i]->MoveTo(GetPlace(i), animate);
  }
  const float height = m_tile->GetObject().GetRect().height;
  m_list->GetContent().SetHeight(-GetPlace(int(m_tiles.size()) - 1).y + height / 2 + m_space.y);
}

void Panel_TitleDragSortView::SetLifted(TitleItem* tile)
{
  if (m_lifted)
    m_lifted->SetLifted(false);
  m_lifted = tile;
  m_hole->SetActive(tile != nullptr);
  if (!tile)
    return;
  tile->SetLifted(true);
  m_hole->SetSiblingIndex(0);
  tile->GetObject().SetSiblingIndex(int(m_list->GetContent().GetChildren().size()) - 1);
}

bool Panel_TitleDragSortView::Lift(TitleItem& tile, const PointerEvent& event, float heldTime)
{
  if (m_lifted || IsLock() || tile.IsLocked() || CInput::touchCount() > 1 ||
      (m_list->CanMove() && heldTime < heldBeforeLift))
    return false;
  m_list->StopMovement();
  SetLifted(&tile);
  PlaceTiles(true);
  MoveLifted(event.position);
  return true;
}

void Panel_TitleDragSortView::MoveLifted(Vec2 finger)
{
  m_finger = finger;
  const SceneObject& list = m_list->GetContent();
  const Vec2 corner{list.GetRect().x, list.GetRect().Max().y};
  const Vec2 place = GetPanelCanvas()->ScreenToLocal(finger, list) - corner;
  m_lifted->MoveTo(place, false);
  const auto from = std::ranges::find(m_tiles, m_lifted), to = m_tiles.begin() + FindSlot(place);
  if (from == to)
    return;
  if (from < to)
    std::rotate(from, from + 1, to + 1);
  else
    std::rotate(to, from, from + 1);
  PlaceTiles(true);
}

void Panel_TitleDragSortView::OnUpdate()
{
  if (!m_lifted || !m_list->CanMove())
    return;
  const Rect view = m_list->GetObject().GetRect();
  const float y = GetPanelCanvas()->ScreenToLocal(m_finger, m_list->GetObject()).y;
  const float way = y > view.Max().y - edge ? -1 : y < view.y + edge ? 1 : 0;
  const float end = std::max(m_list->GetContent().GetRect().height - view.height, 0.0f);
  const float target = m_list->GetContentPosition().y + way * edgeSpeed * Clock::FrameTime();
  if (way == 0)
    return;
  m_list->SetContentPosition({0, std::clamp(target, 0.0f, end)});
  MoveLifted(m_finger);
}

void Panel_TitleDragSortView::Drop()
{
  if (!m_lifted)
    return;
  SetLifted(nullptr);
  PlaceTiles(true);
}

void Panel_TitleDragSortView::GoTo(const PictureClass& picClass)
{
  if (m_lifted || IsLock())
    return;
  SaveResult();
  if (NewGalleryWindow::m_instance)
    NewGalleryWindow::m_instance->ChangeToTargetClass(picClass.id, true);
  Hide();
}

void Panel_TitleDragSortView::Leave()
{
  if (!m_lifted && !IsLock())
    Hide();
}

void Panel_TitleDragSortView::OnClickButton(SceneObject& button)
{
  if (&button == m_closeBtn.Get())
    Leave();
  else if (&button == m_resetBtn.Get())
    Reset();
}

void Panel_TitleDragSortView::OnAndroidBackDown()
{
  Leave();
}

void Panel_TitleDragSortView::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::PopViewMoveUp(m_content.Get(), GetBgMask(), std::move(onComplete));
  if (m_sortButton)
    Tween().Append(FadeTo(*m_sortButton, 0, 0.3f));
}

void Panel_TitleDragSortView::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::PopViewMoveDown(m_content.Get(), GetBgMask(), std::move(onComplete));
  if (m_sortButton)
    Tween().Append(FadeTo(*m_sortButton, 1, 0.3f));
}

}  // namespace vessa
