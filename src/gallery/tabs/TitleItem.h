#pragma once

#include "data/PicData.h"
#include "engine/input/PointerEvent.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "ui/buttons/ScaleButton.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

class Panel_TitleDragSortView;

// Tile of one picture class in the window that sorts the tabs. A drag lifts the tile, or scrolls the list of
// tiles.
class TitleItem : public Component, public TakesPointerDown, public TakesDrag {
public:
  void SetPictureClass(const PictureClass& picClass);
  const PictureClass& GetPictureClass() const { return m_class; }
  bool IsLocked() const;  // a locked tile always stays first
  void SetLifted(bool isLifted);
  void MoveTo(Vec2 place, bool animate);

  void OnCreated() override { Subscribe(GetObject().Get<ScaleButton>()->onClick, &TitleItem::OnClick); }
  void OnPointerDown(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;

private:
  void OnClick();
  Panel_TitleDragSortView& GetWindow() const;

  Ref<SceneObject> m_normalContent, m_lockContent;
  Ref<Image> m_picture, m_lockedPicture;
  Ref<LocalizationAgent> m_title_normal, m_title_lock;
  Ref<SceneObject> m_liftedShadow;
  PictureClass m_class;
  double m_pointerDownTime = 0;
  bool m_isLifted = false;
  Sequence m_way;

  REFLECT_FIELDS(TitleItem, m_normalContent, m_lockContent, m_picture, m_lockedPicture, m_title_normal,
                 m_title_lock, m_liftedShadow)
};

}  // namespace vessa
