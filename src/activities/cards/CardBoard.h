#pragma once

#include <functional>
#include <string>
#include <vector>

#include "activities/cards/PlayingCard.h"

namespace vessa {

// Cards in rows, as large as they fit; more than 24 can be scrolled: ui/CardBoard. What lies there is up to
// its window, which shows it from the record at any moment: a show never decides anything.
class CardBoard : public Component {
public:
  // From the upper left, row by row. New cards lie face down; those that are there already stay as they are.
  void SetCount(int count);
  int GetCount() const { return int(m_all.size()); }
  PlayingCard& GetCard(int index) const { return *m_all.at(std::size_t(index)); }
  Vec2 GetExtent() const { return m_extent; }  // what they cover, in the middle of the board
  // An object that lies among them, in the middle.
  void SetMiddle(SceneObject& object);

  // They come as a deck and go to their places. A touch on the board ends that, and does nothing else.
  // onEnd comes once, however it ends.
  void Deal(std::function<void()> onEnd = {});
  // One after the other, "step" seconds apart.
  void Turn(const std::vector<int>& cards, float step = 0.1f, std::function<void()> onEnd = {});
  // From now on light runs over all backs, every few seconds.
  void PlayLight();
  // All that moves has arrived at once.
  void StopShow();
  Event<int> onTouch;

  void OnCreated() override;
  void OnEnabled() override { PlaceCards(); }
  void OnDisabled() override { StopShow(); }

private:
  void PlaceCards();
  void OnTouchCard(int index) { onTouch.Raise(index); }

  std::string m_cardTemplate;           // in ui/
  std::string m_cardName = "card_{0}";  // with the number of the card
  Vec2 m_spacing{28, 28};
  Ref<SceneObject> m_deck, m_cards, m_touch;

  std::vector<Ref<PlayingCard>> m_all;
  Ref<SceneObject> m_middle;
  Vec2 m_extent;
  Sequence m_dealing, m_turning, m_light;

  REFLECT_FIELDS(CardBoard, m_cardTemplate, m_cardName, m_spacing, m_deck, m_cards, m_touch)
};

}  // namespace vessa
