#include "paintview/HintFollower.h"

#include <algorithm>

#include "engine/app/Application.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Painting.h"
#include "paint/PaintController.h"
#include "ui/buttons/IPetFigure.h"

namespace vessa {

static constexpr float drawnHeight = 400;  // height of the pet's drawing, in its own units
static constexpr float gap = 0.3f;         // distance between pet and room, in world units

void HintFollower::OnCreated()
{
  Subscribe(UIBridge::onPaintAreaRectangleChanged, &HintFollower::OnPaintAreaChanged);
}

// Tries the side towards the middle of the screen first, then the other side, then below and above the room.
auto HintFollower::FindStand(const Rect& room) const -> std::optional<Stand>
{
  const PaintController& controller = *PaintController::Instance();
  const Vec2 screen = Application::GetScreenSize();
  const Rect free = m_free.IsEmpty() ? Rect{0, 0, screen.x, screen.y} : m_free;
  const Vec2 low(controller.ScreenPosToWorldPos(free.Min())),
      high(controller.ScreenPosToWorldPos(free.Max()));
  const Vec2 middle = room.Center(), half = m_size / 2;
  const bool isLeftFirst = middle.x > (low.x + high.x) / 2;
  const auto clamp = [](float value, float from, float to) { return std::max(from, std::min(value, to)); };
  const float x = clamp(middle.x, low.x + half.x, high.x - half.x),
              y = clamp(middle.y - half.y, low.y, high.y - m_size.y);
  const Stand left{{room.x - gap - half.x, y}, false}, right{{room.Max().x + gap + half.x, y}, true},
      below{{x, room.y - gap - m_size.y}, x > middle.x}, above{{x, room.Max().y + gap}, x > middle.x};
  for (const Stand& stand : {isLeftFirst ? left : right, isLeftFirst ? right : left, below, above}) {
    const Vec2 from = stand.feet - Vec2{half.x, 0}, to = from + m_size;
    if (from.x >= low.x && from.y >= low.y && to.x <= high.x && to.y <= high.y)
      return stand;
  }
  return {};
}

void HintFollower::Follow(int roomID)
{
  ReleasePet();
  const PaintController& controller = *PaintController::Instance();
  const PaintTextureData* const data = controller.GetCurrentPaintTextureData();
  const Room* const room = data ? data->GetRoom(roomID) : nullptr;
  if (!room)
    return;
  constexpr float rings = 0.7f;  // radius of the rings around the number, in world units
  const RoomBounds& bounds = room->bounds;
  const GridCoreData& grid = *data->gridData;
  const Vec2 number(controller.GridPosToWorldPos(grid.GetGX(room->centerGrid), grid.GetGY(room->centerGrid)));
  const auto stand = FindStand(Rect::Between(Vec2(controller.GridPosToWorldPos(bounds.left, bounds.down)),
                                             Vec2(controller.GridPosToWorldPos(bounds.right, bounds.up)))
                                   .Union({number.x - rings, number.y - rings, 2 * rings, 2 * rings}));
  if (!stand)
    return;
  m_pet = &m_spawn->AddChild("pet");
  IPetFigure* const pet = ScreenOpeners::CreateCurrentPet(*m_pet, PetResType::Scene3D);
  if (!pet)
    return ReleasePet();
  pet->PlayAnim("hint_01", true);
  m_pet->SetWorldPosition(Vec3(stand->feet));
  const float scale = m_size.y / drawnHeight / m_spawn->GetToWorld().x.Length();
  m_pet->SetScale({stand->looksLeft ? scale : -scale, scale, 1});
}

void HintFollower::OnFrame()
{
  if (m_pet && !m_effect->IsPlaying())
    ReleasePet();
}

void HintFollower::ReleasePet()
{
  if (m_pet)
    m_pet->Destroy();
  m_pet = nullptr;
}

}  // namespace vessa
