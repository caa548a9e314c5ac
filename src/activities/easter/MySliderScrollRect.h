#pragma once

#include "activities/easter/EggPicture.h"
#include "activities/easter/MySliderScrollRectItem.h"
#include "ui/lists/MyScrollRect.h"

namespace vessa {

// Cell of one sticker in the slider of the egg game.
class EggStickerCell : public Component {
public:
  Ref<SceneObject> m_place, m_mask_ad;
  Ref<MySliderScrollRectItem> m_item;

  REFLECT_FIELDS(EggStickerCell, m_place, m_mask_ad, m_item)
};

// Slider with the stickers of the egg game. The player drags stickers from the slider to the egg and back.
// Stickers that aren't being dragged are placed as the egg's record says.
class MySliderScrollRect : public Component {
public:
  // Shows the stickers for the egg of a scene. "hand" is the layer above everything else that holds dragged
  // stickers.
  void Show(int sceneIndex, EggPicture& picture, SceneObject& hand);
  void Reset(bool animated);  // places all stickers as the egg's record says, even those under a finger
  void RefreshMask();         // updates which stickers are marked as locked behind a video

  Event<int> onTouchPlaced;  // a sticker on the egg was touched; argument: index in the table of stickers
  Event<int> onTouchLocked;
  Event<> onRecordChanged;

  // The functions below are called by MySliderScrollRectItem.
  SceneObject& GetHand() const { return *m_hand; }  // layer that holds dragged stickers
  // false if the sticker must first be unlocked with a video
  bool IsFree(const MySliderScrollRectItem& item) const;
  bool IsOverSlider(Vec2 position) const;  // position: in coordinates of GetHand()
  void Hold(MySliderScrollRectItem& item, Vec2 position);
  void Carry(MySliderScrollRectItem& item, Vec2 position);
  void Drop(MySliderScrollRectItem& item, bool isCancelled);
  void PutTop(MySliderScrollRectItem& item);
  void OnTouchInCell(MySliderScrollRectItem& item);

private:
  struct Sticker {
    Ref<EggStickerCell> cell;
    bool isInSlider = false;  // whether the sticker is in the slider, or the player drags it over the slider
    Sequence move;            // animation of the sticker's cell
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
  std::vector<Sticker> m_stickers;  // stickers in the order of the table
  std::vector<int> m_order;         // sticker indices in the order of their cells
  std::shared_ptr<const EggDecorations> m_table = EggDecorations::Load();
  Ref<MyScrollRect> m_sr;
  Ref<SceneObject> m_row;

  REFLECT_FIELDS(MySliderScrollRect, m_sr, m_row)
};

}  // namespace vessa
