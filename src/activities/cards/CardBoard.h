#pragma once

#include <functional>
#include <string>
#include <vector>

#include "activities/cards/PlayingCard.h"

namespace vessa {

// Shows cards in rows, as large as possible. More than 24 objects, including that of SetMiddle(), can be
// scrolled. The window that owns the board decides what the cards show. Animations never change any data, so
// they can be stopped at any time. Template: ui/CardBoard.
class CardBoard : public Component {
public:
  // Adds or removes cards at the end of the last row. New cards lie face down; existing ones don't change.
  void SetCount(int count);
  int GetCount() const { return int(m_all.size()); }
  PlayingCard& GetCard(int index) const { return *m_all.at(std::size_t(index)); }
  // size of the area that the cards cover, in canvas units; the area is centred on the board
  Vec2 GetExtent() const { return m_extent; }
  // Adds an object that is placed between the cards, in the middle.
  void SetMiddle(SceneObject& object);

  // Plays the dealing animation: a deck of cards appears, and the cards move to their places. A touch on the
  // board skips to the end. onEnd is called once, whether the animation was skipped or not.
  void Deal(std::function<void()> onEnd = {});
  // Turns these cards one after the other, "step" seconds apart.
  void Turn(const std::vector<int>& cards, float step = 0.1f, std::function<void()> onEnd = {});
  // Starts a light that runs over the backs of the cards every few seconds.
  void PlayLight();
  // Finishes all animations at once.
  void StopShow();
  Event<int> onTouch;

  void OnCreated() override;
  void OnEnabled() override { PlaceCards(); }
  void OnDisabled() override { StopShow(); }

private:
  void PlaceCards();
  Sequence SpinDeck();  // Returns the animation of the deck before the cards move.
  void OnTouchCard(int index) { onTouch.Raise(index); }

  std::string m_cardTemplate;           // name of the cards' template, without "ui/"
  std::string m_cardName = "card_{0}";  // {0} is replaced by the card's number, starting with 1
  Vec2 m_spacing{28, 28};
  Ref<SceneObject> m_deck, m_cards, m_touch;

  std::vector<Ref<PlayingCard>> m_all;
  Ref<SceneObject> m_middle;
  Vec2 m_extent;
  Sequence m_dealing, m_turning, m_light;

  REFLECT_FIELDS(CardBoard, m_cardTemplate, m_cardName, m_spacing, m_deck, m_cards, m_touch)
};

}  // namespace vessa
