#pragma once

#include <functional>
#include <vector>

#include "engine/input/PointerEvent.h"
#include "framework/Engine.h"

namespace vessa {

// Banners on a ring, with one at the front. A finger turns it, and so does time while somebody sees it. One
// number tells how far it has turned, and all places follow from it.
class GalleryWindowBannersSr : public Component, public TakesDrag, public TakesWheel {
public:
  using Items = std::vector<Ref<SceneObject>>;

  // Children of this object, from left to right. What stands at the front stays there.
  void SetItems(Items items);
  void TurnTo(const SceneObject& item);
  int GetChoosingIndex() const { return m_choosingIndex; }

  std::function<bool()> isSeen;
  // Which the wheel scrolls, and a finger that moves up or down; null: there is none.
  std::function<SceneObject*()> findList;
  Event<> onChoosingIndexChanged;  // and when the items have changed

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

  float m_margin = 45;     // of the one at the front, from the left edge
  float m_space = 45;      // between two
  float m_minSpeed = 500;  // canvas units a second, from which on a drag is a flick

  Items m_items;
  float m_turned = 0;  // by so many banners to the left
  int m_choosingIndex = 0;
  Sequence m_slide, m_wait;
  float m_slideEnd = 0;

  bool m_isDragged = false;
  float m_turnedAtBegin = 0, m_fingerAtBegin = 0;
  double m_beginTime = 0;

  REFLECT_FIELDS(GalleryWindowBannersSr, m_margin, m_space, m_minSpeed)
};

}  // namespace vessa
