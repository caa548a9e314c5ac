/*
 * Animates a fill as a circle that grows in a small render target. PlayPaintRooms writes the final
 * colours, marks the rooms in a free mask channel and stores a Fill. Tick advances and draws the
 * circles; PreTick takes out the finished ones, clears their mask bits and returns their channels.
 * Fills hold plain pointers to rooms, so the rooms must outlive them.
 */
#include "paint/PaintRoomAnimation.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"

namespace vessa {

static constexpr float smallArea = 256 * 256, middleArea = 512 * 512, largeArea = 1024 * 1024;  // in pixels

void PaintRoomAnimation::InitRenderBuffer(int paintWidth, int paintHeight)
{
  const int width = std::max(paintWidth / m_bufferSizeDivide, 1),
            height = std::max(paintHeight / m_bufferSizeDivide, 1);
  if (!m_buffer || m_buffer->GetWidth() != width || m_buffer->GetHeight() != height)
    m_buffer = RenderTarget::Make(width, height);
  m_buffer->Clear();
  StopAll();
}

void PaintRoomAnimation::ReleaseRenderBuffer()
{
  m_buffer = nullptr;
}

std::shared_ptr<Texture> PaintRoomAnimation::GetTweenMaskTexture() const
{
  return m_buffer ? m_buffer->GetTexture() : nullptr;
}

void PaintRoomAnimation::PlayPaintRooms(PaintProcessor& processor, const std::vector<Room*>& rooms, int gx,
                                        int gy, Vec2Int pictureSize)
{
  if (rooms.empty())
    return;
  // From a fresh list the first fill gets G, the next B, then A. A fourth is painted at once, but
  // still raises onFilled.
  if (m_freeChannels.empty()) {
    Log::Info("当前动画通道已满，暂不能使用PaintTween，自动换成普通Paint");
    for (const Room* room : rooms) {
      processor.PaintRoom(*room);
      onFilled.Raise(room->roomID);
    }
    return;
  }
  Fill fill = MakeFill(rooms, gx, gy, pictureSize);
  fill.channel = m_freeChannels.back();
  m_freeChannels.pop_back();
  for (const Room* room : rooms) {
    processor.PaintRoomAndPaintMaskWithChannel(*room, 255, fill.channel);
    for (const RoomPtr& subRoom : room->subRooms)
      processor.PaintRoomAndPaintMaskWithChannel(*subRoom, 255, fill.channel);
  }
  Vec4 channel;
  (fill.channel == ColorChannel::G ? channel.y : fill.channel == ColorChannel::B ? channel.z : channel.w) = 1;
  fill.material->SetVector("_MaskChannelCol", channel);
  m_fills.push_back(std::move(fill));
}

auto PaintRoomAnimation::MakeFill(const std::vector<Room*>& rooms, int gx, int gy, Vec2Int pictureSize) const
    -> Fill
{
  RoomBounds bounds = rooms[0]->bounds;
  for (const Room* room : rooms)
    bounds.Encapsulate(room->bounds);
  const Vec2 picture(pictureSize);
  // Both sides are divisors below, so a box without width or height counts as 1.
  const Vec2 span{float(std::max(bounds.Width(), 1)), float(std::max(bounds.Height(), 1))};

  Fill fill;
  fill.rooms = rooms;
  fill.place = {bounds.left / picture.x, bounds.down / picture.y, (span.x + 1) / picture.x,
                (span.y + 1) / picture.y};
  fill.center = {(gx - bounds.left) / span.x, (gy - bounds.down) / span.y};
  // With a box of 200 by 100 the aspect is 2, and a touch at its left, lower corner gives an end
  // radius of hypot(1, 2), about 2.24.
  fill.aspect = span.x / span.y;
  // Distance from the circle's centre to the farthest corner of the box around the rooms. The unit is the
  // height of the box.
  fill.endRadius = std::hypot(std::abs(fill.center.y - 0.5f) + 0.5f,
                              (std::abs(fill.center.x - 0.5f) + 0.5f) * fill.aspect);
  const float area = span.x * span.y;
  fill.startRadius = area > largeArea ? 0 : fill.endRadius * (area > middleArea ? 0.1f : 0.2f);
  // Up to smallArea the duration is m_minDuration, from largeArea on m_maxDuration. An area of 512
  // * 512 is a fifth of the way, so the defaults give 0.26 seconds.
  fill.duration = Lerp(m_minDuration, m_maxDuration,
                       std::clamp((area - smallArea) / (largeArea - smallArea), 0.0f, 1.0f));
  fill.material = std::make_shared<Material>("fill");
  fill.material->SetVector("_Center", {fill.center.x, fill.center.y, 0, 0});
  fill.material->SetNumber("_Aspect", fill.aspect);
  return fill;
}

// Drops the fills without clearing their mask bits or raising onFilled; Complete does both.
void PaintRoomAnimation::StopAll()
{
  m_fills.clear();
  m_freeChannels = AllChannels();
}

void PaintRoomAnimation::Complete(PaintProcessor& processor)
{
  for (Fill& fill : m_fills)
    fill.progress = 1;
  PreTick(processor);
}

bool PaintRoomAnimation::IsFilling(int roomID) const
{
  return std::ranges::any_of(m_fills, [&](const Fill& fill) {
    return std::ranges::find(fill.rooms, roomID, &Room::roomID) != fill.rooms.end();
  });
}

void PaintRoomAnimation::PreTick(PaintProcessor& processor)
{
  if (m_fills.empty())
    return;
  std::vector<int> filled;
  // Goes backwards, so that erasing entry i doesn't shift the ones still to be visited.
  for (int i = int(m_fills.size()) - 1; i >= 0; --i) {
    const Fill& fill = m_fills[i];
    if (fill.progress < 1)
      continue;
    for (const Room* room : fill.rooms) {
      filled.push_back(room->roomID);
      processor.ClearRoomMaskWithChannel(*room, fill.channel);
      for (const RoomPtr& subRoom : room->subRooms)
        processor.ClearRoomMaskWithChannel(*subRoom, fill.channel);
    }
    // Must precede the erase, because fill refers to an element of m_fills.
    m_freeChannels.push_back(fill.channel);
    m_fills.erase(m_fills.begin() + i);
  }
  // Tick stops drawing once no fill is left, so the last circles would otherwise stay in the
  // buffer.
  if (m_fills.empty() && m_buffer)
    m_buffer->Clear();
  // Raised after the loop, so a handler that starts a new fill can't change m_fills while it is
  // being walked.
  for (const int roomID : filled)
    onFilled.Raise(roomID);
}

void PaintRoomAnimation::Tick(float seconds)
{
  if (m_fills.empty())
    return;
  // Progress may pass 1, which Render clamps. The fill stays until the next PreTick, so its full
  // circle is still drawn.
  for (Fill& fill : m_fills)
    fill.progress += seconds / fill.duration;
  Render();
}

void PaintRoomAnimation::Render()
{
  if (!m_buffer)
    return;
  m_buffer->Clear();
  for (const Fill& fill : m_fills) {
    fill.material->SetNumber("_CurRadius",
                             Lerp(fill.startRadius, fill.endRadius, std::clamp(fill.progress, 0.0f, 1.0f)));
    DrawQuads(*m_buffer, std::array{Quad{.place = fill.place}}, *fill.material);
  }
}

}  // namespace vessa
