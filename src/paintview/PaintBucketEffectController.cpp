#include "paintview/PaintBucketEffectController.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/base/Random.h"
#include "framework/GameStatus.h"
#include "framework/pools/PoolManager.h"
#include "paint/PaintController.h"
#include "paintview/PaintDragCtrl.h"
#include "ui/screen/GameSoundHelp.h"

namespace vessa {

static const std::string kTemplatePath_PaintBucketEffect = "effects/PaintStroke";

void PaintBucketEffectController::OnCreated()
{
  PoolManager::Instance()->PreInitPool(kTemplatePath_PaintBucketEffect);
}

namespace {

using Cluster = PaintBucketEffectController::BucketEffectPaintData;

Vec2 PlaceOf(const Room& room, int width)
{
  return {float(room.centerGrid % width), float(room.centerGrid / width)};
}

float FindSmallestDistance(std::vector<Vec2> places)
{
  std::ranges::sort(places, {}, &Vec2::x);
  float smallest = std::numeric_limits<float>::max();
  for (std::size_t i = 0; i < places.size(); ++i) {
    for (std::size_t j = i + 1; j < places.size() && places[j].x - places[i].x < smallest; ++j)
      smallest = std::min(smallest, (places[j] - places[i]).Length());
  }
  return smallest;
}

// Makes a group of the room with the most free space and all rooms less than "distance" pixels away from that
// room, then does the same with the remaining rooms. Returns nothing if that makes more than "most" groups.
std::vector<Cluster> Partition(std::vector<Room*> rooms, int width, float distance, std::size_t most)
{
  std::ranges::stable_sort(rooms, {}, &Room::centerGridRadius);
  std::vector<Cluster> clusters;
  while (!rooms.empty()) {
    if (clusters.size() == most)
      return {};
    Cluster& cluster = clusters.emplace_back();
    cluster.targetRoom = rooms.back();
    const Vec2 seed = PlaceOf(*rooms.back(), width);
    std::vector<Room*> others;
    for (Room* const room : rooms) {
      const bool isNear = room == cluster.targetRoom || (PlaceOf(*room, width) - seed).Length() < distance;
      (isNear ? cluster.rooms : others).push_back(room);
    }
    rooms = std::move(others);
  }
  return clusters;
}

}  // namespace

// Divides the rooms into at most maxCount groups by increasing the distance within a group. The tenth attempt
// accepts any number of groups. If maxCount is 0, each room is a group of its own.
auto PaintBucketEffectController::PartitionRooms(const std::vector<Room*>& rooms, int width, int maxCount)
    -> std::vector<BucketEffectPaintData>
{
  std::vector<BucketEffectPaintData> clusters;
  if (maxCount <= 0 || maxCount >= int(rooms.size())) {
    for (Room* const room : rooms)
      clusters.push_back({{room}, room});
    return clusters;
  }
  std::vector<Vec2> places;
  for (const Room* room : rooms)
    places.push_back(PlaceOf(*room, width));
  constexpr int attempts = 10;
  float distance = FindSmallestDistance(places) + 50;
  for (int i = 1; clusters.empty(); ++i, distance += 100)
    clusters = Partition(rooms, width, distance, i < attempts ? maxCount : rooms.size());
  return clusters;
}

bool PaintBucketEffectController::PlayEffect(const std::vector<Room*>& rooms, Vec3 startWorldPos, Color color,
                                             Paint onPaint)
{
  PaintController* const controller = PaintController::Instance();
  auto* const drag = GetObject().Get<PaintDragCtrl>();
  if (IsPlaying() || !drag || drag->IsInTweening())
    return false;
  const auto flight = std::make_shared<Flight>();
  flight->waiting =
      PartitionRooms(rooms, controller->GetCurrentPaintTextureData()->GetWidth(), maxEffectCount);
  flight->start = Vec2(startWorldPos);
  flight->color = color;
  flight->onPaint = std::move(onPaint);
  m_mask = std::make_unique<TopMask>();
  GameStatus::isPlayingPaintBucketEffect = true;
  m_play = Run(Play(this, flight));
  return true;
}

Routine PaintBucketEffectController::Play(PaintBucketEffectController* self, std::shared_ptr<Flight> flight)
{
  PaintController& controller = *PaintController::Instance();
  PaintDragCtrl& drag = *self->GetObject().Get<PaintDragCtrl>();
  drag.TweenResetView();
  const auto isAtRest = [&drag] { return !drag.IsInTweening(); };
  co_yield Until{isAtRest};

  const GridCoreData& grid = *controller.GetCurrentPaintTextureData()->gridData;
  for (const BucketEffectPaintData& cluster : flight->waiting) {
    const int center = cluster.targetRoom->centerGrid;
    flight->medianDir +=
        Vec2(controller.GridPosToWorldPos(grid.GetGX(center), grid.GetGY(center))) - flight->start;
  }
  std::vector<Routine> launchers;
  const int count = flight->waiting.size() > 10 ? 3 : 2;
  for (int i = 0; i < count; ++i)
    launchers.push_back(self->Run(Launch(self, flight)));
  const auto hasLanded = [&] {
    return std::ranges::all_of(launchers, &Routine::IsDone) &&
           std::ranges::none_of(self->m_currentPlayingEffectItems,
                                [](const auto& item) { return item && item->IsMoving(); });
  };
  co_yield Until{hasLanded};
  self->m_currentPlayingEffectItems.clear();
  self->m_mask = nullptr;
  GameStatus::isPlayingPaintBucketEffect = false;
}

Routine PaintBucketEffectController::Launch(PaintBucketEffectController* self, std::shared_ptr<Flight> flight)
{
  while (self->IsPlaying() && !flight->waiting.empty()) {
    self->TakeOff(*flight);
    co_yield Seconds{Random::Range(0.05f, 0.1f)};
  }
}

void PaintBucketEffectController::TakeOff(Flight& flight)
{
  const BucketEffectPaintData cluster = std::move(flight.waiting.back());
  flight.waiting.pop_back();
  const auto land = [cluster, onPaint = flight.onPaint] { onPaint(*cluster.targetRoom, cluster.rooms); };
  auto* const item =
      dynamic_cast<PaintBucketEffectItem*>(PoolManager::Instance()->TakeOut(kTemplatePath_PaintBucketEffect));
  if (!item)
    return land();
  const PaintController& controller = *PaintController::Instance();
  const GridCoreData& grid = *controller.GetCurrentPaintTextureData()->gridData;
  const int center = cluster.targetRoom->centerGrid;
  const Vec2 end(controller.GridPosToWorldPos(grid.GetGX(center), grid.GetGY(center)));
  m_currentPlayingEffectItems.push_back(item);
  item->Play({flight.start, end, flight.medianDir}, flight.color, land);
  GameSoundHelp::PlaySound2D("UI_Wand_Fly_01", 1);
}

void PaintBucketEffectController::Reset()
{
  m_play.Stop();
  for (const auto& item : std::exchange(m_currentPlayingEffectItems, {})) {
    if (item && item->IsMoving())
      item->ForceStop();
  }
  if (std::exchange(m_mask, nullptr))
    GameStatus::isPlayingPaintBucketEffect = false;
}

}  // namespace vessa
