#include "gallery/tabs/MyNavigationBar.h"

#include <algorithm>

#include "framework/CInput.h"
#include "gallery/lists/ScrollViewItemSizeUtil.h"
#include "gallery/tabs/Panel_TitleDragSortView.h"

namespace vessa {

static constexpr float fadingEdge = 60;  // space between the tabs and the sort button

void MyNavigationBar::Init(float normalFontSize, float selectedFontSize, float space)
{
  m_normalFontSize = normalFontSize;
  m_selectedFontSize = selectedFontSize;
  const float margin =
      std::floor(ScrollViewItemSizeUtil::GetListPaddingSizeX(ScrollViewItemSizeUtil::GetListAdaptType()));
  m_hl->SetPadding({.left = margin, .right = fadingEdge});
  m_hl->SetSpacing(space);
}

void MyNavigationBar::SetData(const std::vector<PictureClass>& list, int index)
{
  const int count = int(list.size());
  if (index < 0 || index >= count)
    return;
  m_listStr = list;
  while (int(m_navigationBarItemPool.size()) < count)
    m_navigationBarItemPool.push_back(
        m_navigationBarItemTemplate->CopyTo(m_scrollRect->GetContent()).Get<MyNavigationBarItem>());
  for (int i = 0; i < int(m_navigationBarItemPool.size()); ++i) {
    MyNavigationBarItem& item = *m_navigationBarItemPool[i];
    item.GetObject().SetActive(i < count);
    item.GetObject().name = m_navigationBarItemTemplate->name;
    if (i >= count)
      continue;
    item.GetObject().name += std::to_string(list[i].id);
    item.SetFontSizes(m_normalFontSize, m_selectedFontSize);
    item.SetItem(list[i]);
    item.SetClick([this](const PictureClass& picClass) { m_clickAction.Raise(picClass); });
  }
  SelectStr(list[index].id, true);
}

void MyNavigationBar::SelectIndex(int selectIndex, bool moveFlag, bool immediately)
{
  if (selectIndex < 0)
    return;
  for (int i = 0; i < int(m_navigationBarItemPool.size()); ++i)
    m_navigationBarItemPool[i]->SetState(i == selectIndex, !immediately);
  if (moveFlag)
    MoveToIndex(selectIndex, immediately);
}

void MyNavigationBar::SelectStr(int id, bool immediately)
{
  const auto found = std::ranges::find(m_listStr, id, &PictureClass::id);
  if (found != m_listStr.end())
    SelectIndex(int(found - m_listStr.begin()), true, immediately);
}

void MyNavigationBar::MoveToIndex(int index, bool immediately)
{
  const MyNavigationBarItem* const item = GetMyNavigationBarItem(index);
  if (!item)
    return;
  m_scrollRect->StopMovement();
  m_hl->SolveNow();
  const SceneObject& tab = item->GetObject();
  const float middle = tab.GetPosition().x + tab.GetRect().Center().x;
  const float room = m_scrollRect->GetViewport().GetRect().width;
  const float surplus = m_scrollRect->GetContent().GetRect().width - room;
  const float target = surplus > 0 ? std::clamp((middle - room / 2) / surplus, 0.0f, 1.0f) : 0;
  if (immediately)
    m_scrollRect->SetNormalizedPosition({target, 0});
  else
    m_scrollRect->AnimateTo(m_scrollRect->GetPositionAt({target, 0}), 0.6f);
}

void MyNavigationBar::OnSortBtnClick()
{
  if (CInput::touchCount() <= 1)
    Panel_TitleDragSortView::ShowView(*m_sortGroup);
}

MyNavigationBarItem* MyNavigationBar::GetMyNavigationBarItem(int index) const
{
  return index >= 0 && index < int(m_navigationBarItemPool.size()) ? m_navigationBarItemPool[index].Get()
                                                                   : nullptr;
}

}  // namespace vessa
