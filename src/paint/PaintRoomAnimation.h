#pragma once

#include <vector>

#include "engine/drawing/RenderTarget.h"
#include "engine/scene/Component.h"
#include "paint/PaintProcessor.h"

namespace vessa {

// Lets colour spread from the touched pixel until it covers its room. Up to three fills run at once, each in
// its own channel of one small mask, by which the picture's material shows the new colour.
class PaintRoomAnimation : public Component {
public:
  float m_maxDuration = 0.5f;
  float m_minDuration = 0.2f;
  int m_bufferSizeDivide = 4;  // the mask is this much smaller than the picture
  bool m_allowAnim = true;

  void InitRenderBuffer(int paintWidth, int paintHeight);
  void ReleaseRenderBuffer();
  std::shared_ptr<Texture> GetTweenMaskTexture() const;

  bool CanPlay() const { return m_allowAnim && !m_freeChannels.empty(); }
  bool IsAllFinish() const { return m_fills.empty(); }
  // With all channels busy the rooms are painted at once.
  void PlayPaintRooms(PaintProcessor& processor, const std::vector<Room*>& rooms, int gx, int gy,
                      Vec2Int pictureSize);
  void StopAll();
  void Complete(PaintProcessor& processor);  // all fills, at once

  bool IsFilling(int roomID) const;
  Event<int> onFilled;  // a room, whose colour has spread

  void PreTick(PaintProcessor& processor);  // gives back the channels of what has finished
  void Tick(float seconds);

private:
  struct Fill {
    std::vector<Room*> rooms;
    ColorChannel channel{};
    Rect place;   // of the rooms, as shares of the picture
    Vec2 center;  // of the circle, as shares of that place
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
  std::vector<ColorChannel> m_freeChannels = AllChannels();  // taken from the end
  std::shared_ptr<RenderTarget> m_buffer;

  REFLECT_FIELDS(PaintRoomAnimation, m_maxDuration, m_minDuration, m_bufferSizeDivide, m_allowAnim)
};

}  // namespace vessa
