#pragma once

#include <vector>

#include "engine/drawing/RenderTarget.h"
#include "engine/scene/Component.h"
#include "paint/PaintProcessor.h"

namespace vessa {

// Spreads colour from the touched pixel until the whole room (a region of the picture) is filled. Up to three
// fills run at once, each in its own channel of a small mask texture. The picture's shader shows the new
// colour where the mask is set.
class PaintRoomAnimation : public Component {
public:
  float m_maxDuration = 0.5f;
  float m_minDuration = 0.2f;
  int m_bufferSizeDivide = 4;  // picture width divided by mask width
  bool m_allowAnim = true;

  void InitRenderBuffer(int paintWidth, int paintHeight);
  void ReleaseRenderBuffer();
  std::shared_ptr<Texture> GetTweenMaskTexture() const;

  bool CanPlay() const { return m_allowAnim && !m_freeChannels.empty(); }
  bool IsAllFinish() const { return m_fills.empty(); }
  // Fills the rooms with an animation that starts at the pixel (gx, gy). If all channels are in use, paints
  // the rooms without an animation.
  void PlayPaintRooms(PaintProcessor& processor, const std::vector<Room*>& rooms, int gx, int gy,
                      Vec2Int pictureSize);
  void StopAll();
  void Complete(PaintProcessor& processor);  // ends all running fills at once

  bool IsFilling(int roomID) const;
  Event<int> onFilled;  // raised when a room is completely filled; the value is the room's ID

  void PreTick(PaintProcessor& processor);  // removes finished fills and frees their channels
  void Tick(float seconds);

private:
  struct Fill {
    std::vector<Room*> rooms;
    ColorChannel channel{};
    Rect place;   // box around the rooms, in fractions of the picture
    Vec2 center;  // centre of the growing circle, in fractions of the box
    float aspect = 1;
    float startRadius = 0, endRadius = 1;
    float duration = 1;
    float progress = 0;
    std::shared_ptr<Material> material;
  };
  static std::vector<ColorChannel> AllChannels()
  {
    return {ColorChannel::A, ColorChannel::B, ColorChannel::G};
  }
  Fill MakeFill(const std::vector<Room*>& rooms, int gx, int gy, Vec2Int pictureSize) const;
  void Render();

  std::vector<Fill> m_fills;
  std::vector<ColorChannel> m_freeChannels = AllChannels();  // the last one is used next
  std::shared_ptr<RenderTarget> m_buffer;

  REFLECT_FIELDS(PaintRoomAnimation, m_maxDuration, m_minDuration, m_bufferSizeDivide, m_allowAnim)
};

}  // namespace vessa
