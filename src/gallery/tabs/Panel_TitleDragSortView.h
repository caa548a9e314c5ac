#pragma once

#include "engine/scene/Group.h"
#include "engine/widgets/ScrollArea.h"
#include "gallery/tabs/TitleItem.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

struct PicClassListChangedArgs;

// Window in which the player sorts the gallery's tabs by dragging them.
class Panel_TitleDragSortView : public BaseWindow, public IWindowAnimation {
public:
  static void ShowView(Group& sortButton);  // sortButton fades out while the window is open

  // Saves the order, closes the window and shows this class in the gallery. Does nothing during a drag.
  void GoTo(const PictureClass& picClass);
  // Begins to drag a tile. Returns false if it can't be moved now.
  bool Lift(TitleItem& tile, const PointerEvent& event, float heldTime);
  void MoveLifted(Vec2 finger);
  void Drop();

  void OnInitProperty(UIWindowProperty& property) override;
  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override { Leave(); }
  void OnAndroidBackDown() override;
  void OnUpdate() override;
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

private:
  using Classes = std::vector<PictureClass>;

  Classes GetOrder() const;
  void SetOrder(const Classes& order);
  void SaveResult();
  void Reset();
  void Leave();
  void PlaceTiles(bool animate);
  Vec2 GetPlace(int slot) const;
  int FindSlot(Vec2 place) const;  // returns the nearest slot that a movable tile can take
  void SetLifted(TitleItem* tile);
  void OnPicClassListChanged(const PicClassListChangedArgs& args);

  Ref<SceneObject> m_content;
  Ref<SceneObject> m_closeBtn, m_resetBtn;
  Ref<ScrollArea> m_list;
  Ref<SceneObject> m_hole;  // marks the slot of the lifted tile
  Ref<TitleItem> m_tile;    // hidden template of the tiles
  Vec2 m_space;             // gaps between the tiles

  Ref<Group> m_sortButton;
  Classes m_shownOrder;                 // the order that the gallery has now
  std::vector<Ref<TitleItem>> m_tiles;  // tiles in their present order
  Ref<TitleItem> m_lifted;
  Vec2 m_finger;
  int m_columns = 1;

  REFLECT_FIELDS_FROM(Panel_TitleDragSortView, BaseWindow, m_content, m_closeBtn, m_resetBtn, m_list, m_hole,
                      m_tile, m_space)
};

}  // namespace vessa
