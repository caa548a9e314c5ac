#pragma once

#include <memory>
#include <vector>

#include "framework/Engine.h"
#include "paint/PictureSide.h"
#include "paintview/PaintBucketEffectItem.h"
#include "ui/windows/Panel_TopMaskWindow.h"

namespace vessa {

// Paints all rooms of a colour with an effect: drops of colour take off shortly after each other, and each
// fills a group of rooms when it lands. Touches are blocked meanwhile.
class PaintBucketEffectController : public Component, public IPaintBucketEffect {
public:
  bool PlayEffect(const std::vector<Room*>& rooms, Vec3 startWorldPos, Color color, Paint onPaint) override;
  void Reset() override;  // removes all flying drops; their rooms stay unpainted
  bool IsPlaying() const { return m_mask != nullptr; }

  void OnCreated() override;
  void OnDisabled() override { Reset(); }

  // A group of nearby rooms, which one drop fills.
  struct BucketEffectPaintData {
    std::vector<Room*> rooms;
    Room* targetRoom = nullptr;  // the room with the most free space, where the drop lands
  };
  static std::vector<BucketEffectPaintData> PartitionRooms(const std::vector<Room*>& rooms, int width,
                                                           int maxCount);

private:
  struct Flight {
    std::vector<BucketEffectPaintData> waiting;  // groups without a drop; the last one is next
    Vec2 start, medianDir;
    Color color;
    Paint onPaint;
  };
  static Routine Play(PaintBucketEffectController* self, std::shared_ptr<Flight> flight);
  static Routine Launch(PaintBucketEffectController* self, std::shared_ptr<Flight> flight);
  void TakeOff(Flight& flight);

  int maxEffectCount = 15;
  std::unique_ptr<TopMask> m_mask;
  Routine m_play;
  std::vector<Ref<PaintBucketEffectItem>> m_currentPlayingEffectItems;

  REFLECT_FIELDS(PaintBucketEffectController, maxEffectCount)
};

}  // namespace vessa
