#pragma once

#include <memory>
#include <vector>

#include "framework/Engine.h"
#include "paint/PictureSide.h"
#include "paintview/PaintBucketEffectItem.h"
#include "ui/windows/Panel_TopMaskWindow.h"

namespace vessa {

// Lets a whole colour fly in: drops take off together, each lands among some rooms, and these fill at that
// moment. Meanwhile nothing answers touches.
class PaintBucketEffectController : public Component, public IPaintBucketEffect {
public:
  bool PlayEffect(const std::vector<Room*>& rooms, Vec3 startWorldPos, Color color, Paint onPaint) override;
  void Reset() override;  // nothing lands any more
  bool IsPlaying() const { return m_mask != nullptr; }

  void OnCreated() override;
  void OnDisabled() override { Reset(); }

  // Rooms that lie near one another.
  struct BucketEffectPaintData {
    std::vector<Room*> rooms;
    Room* targetRoom = nullptr;  // the one with most space, where the drop lands
  };
  static std::vector<BucketEffectPaintData> PartitionRooms(const std::vector<Room*>& rooms, int width,
                                                           int maxCount);

private:
  struct Flight {
    std::vector<BucketEffectPaintData> waiting;  // the last one takes off next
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
