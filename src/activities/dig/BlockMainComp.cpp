#include "activities/dig/BlockMainComp.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Templates.h"

namespace vessa::dig {

void BlockMainComp::Show(const DigGame& game, const DigBoard& board)
{
  // in canvas units: width of the frame on both sides together, its height above and below together, and the
  // largest size of a cell
  constexpr float wood = 68, woodAbove = 108, largest = 240;
  Clear();
  const Rect room = GetObject().GetRect();
  m_cellSize = std::min(
      {(room.width - wood) / float(board.size.x), (room.height - woodAbove) / float(board.size.y), largest});
  m_board->SetSize(Vec2(float(board.size.x), float(board.size.y)) * m_cellSize);
  for (const auto& [image, name] :
       {std::pair(m_frame.Get(), "/frame"), {m_pit.Get(), "/pit"}, {m_ground.Get(), "/ground"}})
    image->SetSprite(m_art + name);
  m_config = board.things;
  for (const DigThing& thing : board.things) {
    m_pictures.emplace_back();
    if (!game.IsFound(thing))
      AddThing(game, thing);
  }
  for (int y = board.size.y - 1; y >= 0; --y) {
    for (int x = 0; x < board.size.x; ++x) {
      if (game.IsBroken({x, y}))
        AddRest({x, y});
      else
        AddBlock({x, y});
    }
  }
}

void BlockMainComp::Clear()
{
  m_pictures.clear();
  for (SceneObject* const layer :
       {m_rests.Get(), m_shadows.Get(), m_things.Get(), m_blocks.Get(), m_eft.Get()})
    layer->DestroyChildren();
}

void BlockMainComp::PlaceAt(SceneObject& object, MyVector2Int cell, MyVector2Int size) const
{
  const Vec2 corner(float(cell.x), float(cell.y)), extent(float(size.x), float(size.y));
  object.SetPlace({.anchorMin = {},
                   .anchorMax = {},
                   .size = extent * m_cellSize,
                   .position = Vec3((corner + extent / 2) * m_cellSize)});
}

SceneObject& BlockMainComp::AddPicture(SceneObject& layer, MyVector2Int cell, const std::string& sprite) const
{
  SceneObject& picture = *Templates::Make("ui/DigPicture", layer);
  PlaceAt(picture, cell);
  picture.Get<Image>()->SetSprite(m_art + sprite);
  return picture;
}

void BlockMainComp::AddBlock(MyVector2Int cell)
{
  constexpr float shadowSize = 256.0f / 216;
  SceneObject& shadow = AddPicture(*m_shadows, cell, "/block-shadow");
  shadow.name = Format("shadow_{0}_{1}", cell.x, cell.y);
  shadow.SetSize(Vec2(m_cellSize, m_cellSize) * shadowSize);
  BlockItem& block = *Templates::Make("ui/DigBlock", *m_blocks)->Get<BlockItem>();
  block.GetObject().name = Format("block_{0}_{1}", cell.x, cell.y);
  PlaceAt(block.GetObject(), cell);
  block.SetCell(cell, SkeletonData::Load(m_art));
  Subscribe(block.onTouch, &BlockMainComp::OnTouchBlock);
}

// Adds the picture of the ground that remains where a block was broken.
void BlockMainComp::AddRest(MyVector2Int cell)
{
  AddPicture(*m_rests, cell, "/rest").SetRotation({0, 0, 90.0f * float((cell.x * 3 + cell.y * 5) % 4)});
}

// Adds the picture of a thing. It stays invisible until one of the blocks above the thing is broken, so that
// nothing shows through the gaps between the blocks.
void BlockMainComp::AddThing(const DigGame& game, const DigThing& thing)
{
  constexpr float margin = 20;
  MyVector2Int low = thing.cells.front(), high = low;
  for (const MyVector2Int cell : thing.cells) {
    low = {std::min(low.x, cell.x), std::min(low.y, cell.y)};
    high = {std::max(high.x, cell.x), std::max(high.y, cell.y)};
  }
  SceneObject& picture = *Templates::Make("ui/DigPicture", *m_things);
  PlaceAt(picture, low, {high.x - low.x + 1, high.y - low.y + 1});
  picture.SetSize(picture.GetRect().Size() - Vec2(margin, margin));
  picture.Get<Image>()->SetSprite(thing.sprite);
  picture.SetActive(std::ranges::any_of(thing.cells, [&](MyVector2Int cell) { return game.IsBroken(cell); }));
  m_pictures.back() = &picture;
}

SceneObject* BlockMainComp::FindThing(int index) const
{
  return m_pictures.at(std::size_t(index)).Get();
}

void BlockMainComp::Greet()
{
  constexpr float step = 0.03f;
  float delay = 0;
  for (BlockItem* const block : m_blocks->GetAllBelow<BlockItem>())
    block->Hop(delay += step);
}

void BlockMainComp::Break(MyVector2Int cell, std::function<void()> onGone)
{
  for (std::size_t i = 0; i < m_config.size(); ++i) {
    const auto& cells = m_config[i].cells;
    if (m_pictures[i] && std::ranges::find(cells, cell) != cells.end())
      m_pictures[i]->SetActive(true);
  }
  SceneObject* const block = m_blocks->Find(Format("block_{0}_{1}", cell.x, cell.y));
  block->Get<BlockItem>()->Break(*m_eft, [=, this, onGone = std::move(onGone)] {
    m_shadows->Find(Format("shadow_{0}_{1}", cell.x, cell.y))->Destroy();
    AddRest(cell);
    onGone();
  });
}

}  // namespace vessa::dig
