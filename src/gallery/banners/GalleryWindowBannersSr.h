#pragma once

#include <functional>
#include <vector>

#include "engine/input/PointerEvent.h"
#include "framework/Engine.h"

namespace vessa {

// Banners on a ring, with one at the front. The player can turn the ring by dragging it, and it turns by
// itself while it is visible. The places of all banners follow from m_turned.
class GalleryWindowBannersSr : public Component, public TakesDrag, public TakesWheel {
public:
  using Items = std::vector<Ref<SceneObject>>;

  // Sets the banners from left to right. They must be children of this object. The banner at the front stays
  // there if it is still in the list.
  void SetItems(Items items);
  void TurnTo(const SceneObject& item);
  int GetChoosingIndex() const { return m_choosingIndex; }

  std::function<bool()> isSeen;
  // Returns the list that the mouse wheel and vertical drags scroll. Null if there is none.
  std::function<SceneObject*()> findList;
  // Raised when another banner comes to the front, and by SetItems() unless the list is empty.
  Event<> onChoosingIndexChanged;

  void OnEnabled() override { WaitForNext(); }
  void OnPossibleDrag(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnWheel(Vec2 notches) override;

private:
  int GetCount() const { return int(m_items.size()); }
  float GetStep() const;
  float GetFingerX(const PointerEvent& event) const;
  void SetTurned(float turned);
  void Choose(int index);
  void SlideTo(int place);
  void WaitForNext();
  void PassToList(PointerEvent& event, void (TakesDrag::*method)(PointerEvent&)) const;

  float m_margin = 45;     // distance of the front banner from the left edge
  float m_space = 45;      // gap between two banners
  float m_minSpeed = 500;  // in canvas units per second; a faster drag is a flick

  Items m_items;
  float m_turned = 0;  // number of banners by which the ring has been turned to the left
  int m_choosingIndex = 0;
  Sequence m_slide, m_wait;
  float m_slideEnd = 0;

  bool m_isDragged = false;
  float m_turnedAtBegin = 0, m_fingerAtBegin = 0;
  double m_beginTime = 0;

  REFLECT_FIELDS(GalleryWindowBannersSr, m_margin, m_space, m_minSpeed)
};

}  // namespace vessa
