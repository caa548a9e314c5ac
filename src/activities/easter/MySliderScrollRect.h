#pragma once

#include "activities/easter/EggPicture.h"
#include "activities/easter/MySliderScrollRectItem.h"
#include "ui/lists/MyScrollRect.h"

namespace vessa {

// The place of a sticker in the slider.
class EggStickerCell : public Component {
public:
  Ref<SceneObject> m_place, m_mask_ad;
  Ref<MySliderScrollRectItem> m_item;

  REFLECT_FIELDS(EggStickerCell, m_place, m_mask_ad, m_item)
};

// The stickers of the egg game. What a finger holds is its own; all others lie where the record says: on the
// egg, or side by side in this slider.
class MySliderScrollRect : public Component {
public:
  // The egg of a scene. Held stickers lie in the hand, above everything.
  void Show(int sceneIndex, EggPicture& picture, SceneObject& hand);
  void Reset(bool animated);  // after a new record; fingers let go
  void RefreshMask();         // what a video has opened is free

  Event<int> onTouchPlaced;  // one on the egg, by its place in the table
  Event<int> onTouchLocked;
  Event<> onRecordChanged;

  // For its items
  SceneObject& GetHand() const { return *m_hand; }
  bool IsFree(const MySliderScrollRectItem& item) const;  // not behind a video
  bool IsOverSlider(Vec2 position) const;                 // as the hand sees it
  void Hold(MySliderScrollRectItem& item, Vec2 position);
  void Carry(MySliderScrollRectItem& item, Vec2 position);
  void Drop(MySliderScrollRectItem& item, bool isCancelled);
  void PutTop(MySliderScrollRectItem& item);
  void OnTouchInCell(MySliderScrollRectItem& item);

private:
  struct Sticker {
    Ref<EggStickerCell> cell;
    bool isInSlider = false;  // or a finger holds it there
    Sequence move;            // of the cell
  };
  MySliderScrollRectItem& GetItem(int id) const { return *m_stickers[id].cell->m_item; }
  void MakeStickers();
  void Refresh(bool animated);
  void PlaceCells(bool animated);
  static void ShowOnTop(const MySliderScrollRectItem& item);
  void MoveInSlider(const MySliderScrollRectItem& item);
  void PutOnEgg(int id, Vec2 position);

  int m_sceneIndex = 0;
  Ref<EggPicture> m_picture;
  Ref<SceneObject> m_hand;
  std::vector<Sticker> m_stickers;  // by their places in the table
  std::vector<int> m_order;         // of the cells
  std::shared_ptr<const EggDecorations> m_table = EggDecorations::Load();
  Ref<MyScrollRect> m_sr;
  Ref<SceneObject> m_row;

  REFLECT_FIELDS(MySliderScrollRect, m_sr, m_row)
};

}  // namespace vessa
