#include "activities/cards/CardBoard.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/scene/ClipArea.h"
#include "engine/scene/Templates.h"
#include "engine/widgets/ScrollArea.h"

namespace vessa {

void CardBoard::OnCreated()
{
  Subscribe(m_touch->Get<Button>()->onClick, &CardBoard::StopShow);
}

void CardBoard::SetMiddle(SceneObject& object)
{
  m_middle = &object;
  object.SetParent(*m_cards);
  object.SetSiblingIndex(0);
  PlaceCards();
}

void CardBoard::SetCount(int count)
{
  StopShow();
  while (GetCount() > count) {
    m_all.back()->GetObject().DestroyNow();
    m_all.pop_back();
  }
  while (GetCount() < count) {
    PlayingCard& card = *Templates::Make("ui/" + m_cardTemplate, *m_cards)->Get<PlayingCard>();
    card.index = GetCount();
    card.GetObject().name = Format(m_cardName, card.index + 1);
    Subscribe(card.onTouch, &CardBoard::OnTouchCard);
    m_all.emplace_back(&card);
  }
  PlaceCards();
}

namespace {

struct Rows {
  int columns = 1;
  float scale = 0;
};

// Returns the number of columns and the scale with which "count" objects are largest. More than 24 objects
// always get four columns and can be scrolled.
Rows FindRows(Vec2 room, Vec2 card, Vec2 spacing, int count)
{
  constexpr int most = 24, columnsBeyond = 4;
  constexpr float largest = 1.4f;
  Rows best;
  for (int columns = 1; columns <= count; ++columns) {
    const int rows = count > most ? 1 : (count + columns - 1) / columns;
    const Vec2 need(float(columns) * (card.x + spacing.x) - spacing.x,
                    float(rows) * (card.y + spacing.y) - spacing.y);
    const float scale = std::min({room.x / need.x, room.y / need.y, largest});
    if (count > most ? columns == columnsBeyond : scale > best.scale)
      best = {columns, scale};
  }
  return best;
}

}  // namespace

// Arranges the cards in rows. An incomplete last row is centred.
void CardBoard::PlaceCards()
{
  if (m_all.empty())
    return;
  std::vector<SceneObject*> objects;
  for (const Ref<PlayingCard>& card : m_all)
    objects.push_back(&card->GetObject());
  const Vec2 size = objects.front()->GetRect().Size();
  if (m_middle)
    objects.insert(objects.begin() + GetCount() / 2, m_middle.Get());
  const int count = int(objects.size());
  const Vec2 room = GetObject().GetRect().Size();
  const Rows rows = FindRows(room, size, m_spacing, count);
  const Vec2 step = (size + m_spacing) * rows.scale;
  const Vec2 all = Vec2(float(rows.columns), float((count + rows.columns - 1) / rows.columns)) * step -
                   m_spacing * rows.scale;
  m_extent = {all.x, std::min(all.y, room.y)};
  m_cards->SetHeight(all.y);
  for (int i = 0; i < count; ++i) {
    const int row = i / rows.columns, inRow = std::min(rows.columns, count - row * rows.columns);
    const float x = float(i % rows.columns) - float(inRow - 1) / 2;
    objects[std::size_t(i)]->SetPlace(
        {.anchorMin = {0.5f, 1},
         .anchorMax = {0.5f, 1},
         .size = size,
         .position = {x * step.x, -float(row) * step.y - size.y * rows.scale / 2, 0},
         .scale = {rows.scale, rows.scale, 1}});
  }
  const bool scrolls = all.y > room.y + 1;
  GetObject().Get<ScrollArea>()->SetEnabled(scrolls);
  GetObject().Get<ClipArea>()->SetEnabled(scrolls);
  m_cards->SetPosition({});
}

void CardBoard::StopShow()
{
  m_light.Kill();
  m_dealing.Complete();
  m_turning.Complete();
  for (const Ref<PlayingCard>& card : m_all)
    card->SetFaceUp(card->IsFaceUp());
}

Sequence CardBoard::SpinDeck()
{
  SceneObject& deck = *m_deck;
  deck.SetScale(0);
  deck.SetRotation({0, -180, 0});
  const Vec2 rest = deck.GetPosition(), up = rest + Vec2(0, 130);
  return Tween()
      .SetEase(Ease::Linear)
      .Insert(0, RotateTo(deck, {0, 20, 0}, 0.4f))
      .Insert(0.4f, RotateTo(deck, {0, -10, 0}, 0.6f))
      .Insert(1, RotateTo(deck, {0, 0, 0}, 0.2f))
      .Insert(0, MoveTo(deck, up, 0.4f))
      .Insert(0.4f, MoveTo(deck, rest, 0.8f))
      .Insert(0, engine::ScaleTo(deck, 1.5f, 0.4f))
      .Insert(0.4f, engine::ScaleTo(deck, 1.8f, 0.8f))
      .Insert(1.2f, engine::ScaleTo(deck, 0.96f, 0.3f))
      .Insert(1.5f, engine::ScaleTo(deck, 1, 0.5f));
}

void CardBoard::Deal(std::function<void()> onEnd)
{
  constexpr float comes = 2, moveStep = 0.04f, move = 0.3f, turn = 0.2f;
  StopShow();
  PlaceCards();
  m_touch->SetActive(true);
  const Vec3 middle = GetObject().GetToWorld() * Vec3(GetObject().GetRect().Center());
  std::vector<Vec3> places;
  for (const Ref<PlayingCard>& card : m_all) {
    places.push_back(card->GetObject().GetLocalPosition());
    card->GetObject().SetWorldPosition(middle);
  }
  m_dealing = SpinDeck();
  const float allMoved = comes + move + moveStep * float(GetCount() - 1);
  for (const Ref<PlayingCard>& card : m_all) {
    const float delay = moveStep * float(card->index);
    const Vec3 place = places[std::size_t(card->index)];
    m_dealing.Insert(comes + delay, MoveLocalTo(card->GetObject(), place, move).With(Ease::OutSine));
    if (card->ShowBlank())
      m_dealing.InsertCall(allMoved + delay, [card] {
        if (card->IsFaceUp())  // The window may have turned the card face down in the meantime.
          card->Turn(turn);
      });
  }
  m_dealing.AppendInterval(turn).OnComplete([this, onEnd = std::move(onEnd)] {
    m_touch->SetActive(false);
    if (onEnd)
      onEnd();
  });
}

void CardBoard::Turn(const std::vector<int>& cards, float step, std::function<void()> onEnd)
{
  constexpr float turn = 0.3f;
  m_turning.Complete();
  m_turning = Tween();
  for (std::size_t i = 0; i < cards.size(); ++i)
    m_turning.InsertCall(float(i) * step, [card = m_all.at(std::size_t(cards[i]))] { card->Turn(); });
  m_turning.AppendInterval(turn).OnComplete(std::move(onEnd));
}

void CardBoard::PlayLight()
{
  constexpr float step = 0.12f, crossing = 0.5f, rest = 6;
  m_light.Kill();
  if (!IsActive())
    return;
  m_light = Tween()
                .AppendCall([this] {
                  float delay = 0;
                  for (const Ref<PlayingCard>& card : m_all) {
                    if (!card->IsFaceUp())
                      card->PlayLight(delay += step, crossing);
                  }
                })
                .AppendInterval(step * float(GetCount()) + crossing + rest)
                .SetLoops(-1);
}

}  // namespace vessa
