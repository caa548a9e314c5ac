#pragma once

#include <vector>

#include "engine/scene/Group.h"
#include "engine/widgets/RowLayout.h"
#include "engine/widgets/ScrollArea.h"
#include "gallery/tabs/MyNavigationBarItem.h"

namespace vessa {

// Bar with the tabs of the picture classes and a button to change their order. The selected tab is scrolled
// to the middle.
class MyNavigationBar : public Component {
public:
  void Init(float normalFontSize, float selectedFontSize, float space);
  // Shows tabs for these classes and selects the one with this index. Does nothing if the index is outside
  // the list.
  void SetData(const std::vector<PictureClass>& list, int index);
  void SelectIndex(int selectIndex, bool moveFlag, bool immediately);
  void SelectStr(int id, bool immediately);
  void MoveToIndex(int index, bool immediately);
  MyNavigationBarItem* GetMyNavigationBarItem(int index) const;

  void OnCreated() override { Subscribe(m_SortBtn->onClick, &MyNavigationBar::OnSortBtnClick); }

  Event<PictureClass> m_clickAction;

private:
  void OnSortBtnClick();

  Ref<RowLayout> m_hl;
  Ref<ScrollArea> m_scrollRect;
  Ref<SceneObject> m_navigationBarItemTemplate;
  Ref<Button> m_SortBtn;  // opens the window that sorts the tabs
  Ref<Group> m_sortGroup;
  float m_normalFontSize = 0, m_selectedFontSize = 0;
  std::vector<PictureClass> m_listStr;
  std::vector<Ref<MyNavigationBarItem>> m_navigationBarItemPool;  // unused tabs are hidden

  REFLECT_FIELDS(MyNavigationBar, m_hl, m_scrollRect, m_navigationBarItemTemplate, m_SortBtn, m_sortGroup)
};

}  // namespace vessa
