#include "activities/easter/MySliderScrollRect.h"

#include <algorithm>
#include <numeric>

#include "activities/easter/EasterEggMemoryData.h"
#include "engine/scene/Templates.h"
#include "framework/events/EasterEgg.h"
#include "ui/screen/GameSoundHelp.h"

namespace vessa {

using Item = MySliderScrollRectItem;

static constexpr float cellWidth = MySliderScrollRectItem::cellWidth, space = 45, padding = 45;
static constexpr float glideTime = 0.35f;

static float CalcItemPosX(int k)
{
  return padding + (cellWidth + space) * float(k) + cellWidth / 2;
}

void MySliderScrollRect::MakeStickers()
{
  for (int id = int(m_stickers.size()); id < m_table->Count(SelectType::Sticker); ++id) {
    SceneObject& cell = *Templates::Make("ui/EggStickerCell", *m_row);
    cell.name = "itemRoot_sticker_" + std::to_string(id);
    m_stickers.push_back({.cell = cell.Get<EggStickerCell>()});
    GetItem(id).Init(*this, id, m_table->stickers[id]);
  }
}

void MySliderScrollRect::Show(int sceneIndex, EggPicture& picture, SceneObject& hand)
{
  m_sceneIndex = sceneIndex;
  m_picture = &picture;
  m_hand = &hand;
  MakeStickers();
  Reset(false);
  m_sr->StopMovement();
  m_sr->SetNormalizedPosition({});
}

void MySliderScrollRect::Reset(bool animated)
{
  m_order.resize(m_stickers.size());
  std::iota(m_order.begin(), m_order.end(), 0);
  for (const int id : m_order) {
    if (GetItem(id).IsHeld())
      GetItem(id).LetGo();
  }
  Refresh(animated);
}

void MySliderScrollRect::Refresh(bool animated)
{
  const float seconds = animated ? glideTime : 0;
  for (const int id : m_order)
    m_stickers[id].isInSlider = m_stickers[id].isInSlider || !GetItem(id).IsHeld();
  for (const StickerRecord& record : EasterEggMemoryData::GetRecord(m_sceneIndex).stickerRecords) {
    if (record.index < 0 || record.index >= int(m_stickers.size()) || GetItem(record.index).IsHeld())
      continue;  // Skips stickers that the package no longer contains or that the player is dragging.
    Item& item = GetItem(record.index);
    m_stickers[record.index].isInSlider = false;
    item.MoveTo(Item::Place::Egg, m_picture->GetStickers(), record.GetV2(), 1, seconds);
    item.SetLight(EggPicture::GetLight(record.GetV2()));
    ShowOnTop(item);
  }
  PlaceCells(animated);
  for (const Sticker& sticker : m_stickers) {
    Item& item = *sticker.cell->m_item;
    if (!sticker.isInSlider || item.IsHeld())
      continue;
    item.MoveTo(Item::Place::Slider, *sticker.cell->m_place, {}, item.GetScaleInCell(), seconds);
    item.SetLight({});
  }
  RefreshMask();
}

// Arranges the cells of the stickers in the slider side by side, in the order of m_order. Hides all other
// cells.
void MySliderScrollRect::PlaceCells(bool animated)
{
  int count = 0;
  for (const int id : m_order) {
    Sticker& sticker = m_stickers[id];
    SceneObject& cell = sticker.cell->GetObject();
    const bool wasThere = cell.IsActive();
    cell.SetActive(sticker.isInSlider);
    if (!sticker.isInSlider)
      continue;
    const Vec2 position{CalcItemPosX(count++), 0};
    sticker.move.Kill();
    if (animated && wasThere)
      sticker.move = Tween().Append(MoveTo(cell, position, glideTime)).SetEase(Ease::OutCubic);
    else
      cell.SetPosition(position);
  }
  m_row->SetWidth(count == 0 ? 0 : 2 * padding + cellWidth * float(count) + space * float(count - 1));
}

void MySliderScrollRect::RefreshMask()
{
  for (const int id : m_order)
    m_stickers[id].cell->m_mask_ad->SetActive(
        EasterEggMemoryData::CheckNeedRemoveAd(SelectType::Sticker, id));
}

void MySliderScrollRect::ShowOnTop(const Item& item)
{
  item.GetObject().SetSiblingIndex(int(item.GetObject().GetParent()->GetChildren().size()) - 1);
}

bool MySliderScrollRect::IsOverSlider(Vec2 position) const
{
  const Vec3 inView = m_sr->GetObject().GetToWorld().Inverse() * (m_hand->GetToWorld() * Vec3(position));
  return inView.y < m_sr->GetObject().GetRect().Max().y;
}

bool MySliderScrollRect::IsFree(const Item& item) const
{
  return !EasterEggMemoryData::CheckNeedRemoveAd(SelectType::Sticker, item.GetId());
}

void MySliderScrollRect::Hold(Item& item, Vec2 position)
{
  GameResponse::EasterEgg::onEasterEggGame_stickerDrag_begin.Raise(item.GetId());
  const float scale = m_picture->GetObject().GetToWorld().x.x / m_hand->GetToWorld().x.x;
  item.MoveTo(Item::Place::Finger, *m_hand, position, scale, glideTime);
  Carry(item, position);
}

void MySliderScrollRect::Carry(Item& item, Vec2 position)
{
  item.GetObject().SetPosition(position);
  Sticker& sticker = m_stickers[item.GetId()];
  const bool wasInSlider = std::exchange(sticker.isInSlider, IsOverSlider(position));
  item.SetLight(sticker.isInSlider ? Color()
                                   : EggPicture::GetLight(item.GetPositionIn(m_picture->GetStickers())));
  if (sticker.isInSlider)
    MoveInSlider(item);
  else if (wasInSlider)
    PlaceCells(true);
}

// Moves the cell of a dragged sticker to the position where the finger holds it in the slider.
void MySliderScrollRect::MoveInSlider(const Item& item)
{
  const float x = item.GetPositionIn(*m_row).x;
  int place = 0;
  std::vector<int> order = m_order;
  std::erase(order, item.GetId());
  int count = 0;
  for (int i = 0; i < int(order.size()); ++i) {
    if (!m_stickers[order[i]].isInSlider)
      continue;
    if (CalcItemPosX(count) < x)
      place = i + 1;
    ++count;
  }
  order.insert(order.begin() + place, item.GetId());
  const bool wasThere = m_stickers[item.GetId()].cell->GetObject().IsActive();
  const bool hasMoved = std::exchange(m_order, order) != order;
  if (hasMoved || !wasThere)
    PlaceCells(true);
}

void MySliderScrollRect::Drop(Item& item, bool isCancelled)
{
  auto& records = EasterEggMemoryData::GetRecord(m_sceneIndex).stickerRecords;
  const int id = item.GetId();
  const bool isOnEgg = !m_stickers[id].isInSlider;
  if (isCancelled) {
    Refresh(true);
  } else if (isOnEgg) {
    PutOnEgg(id, item.GetPositionIn(m_picture->GetStickers()));
    GameResponse::EasterEgg::onEasterEggGame_stickerDrag_end.Raise(id);
  } else {
    std::erase_if(records, [id](const StickerRecord& record) { return record.index == id; });
    Refresh(true);
    onRecordChanged.Raise();
  }
}

// Puts a sticker on the egg. Its position is limited to the picture's square, because a shared picture
// contains no more than that.
void MySliderScrollRect::PutOnEgg(int id, Vec2 position)
{
  const Vec2 room = (Vec2(EggPicture::side, EggPicture::side) - m_table->stickers[id].size) * 0.5f;
  EasterGameRecord& record = EasterEggMemoryData::GetRecord(m_sceneIndex);
  std::erase_if(record.stickerRecords, [id](const StickerRecord& each) { return each.index == id; });
  record.stickerRecords.push_back(
      {.index = id,
       .deltaPos = {std::clamp(position.x, -room.x, room.x), std::clamp(position.y, -room.y, room.y)}});
  Refresh(true);
  GameSoundHelp::PlaySound2D("btn_0813");
  onRecordChanged.Raise();
}

void MySliderScrollRect::PutTop(Item& item)
{
  EasterEggMemoryData::GetRecord(m_sceneIndex).SetAsLastSiblingOrderWithId(item.GetId());
  ShowOnTop(item);
  onTouchPlaced.Raise(item.GetId());
}

void MySliderScrollRect::OnTouchInCell(Item& item)
{
  const int id = item.GetId();
  if (!IsFree(item))
    return onTouchLocked.Raise(id);
  PutOnEgg(id, {});
  GameResponse::EasterEgg::onPlayClickToPutSticker.Raise(id);
}

}  // namespace vessa
