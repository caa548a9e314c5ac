#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/KeyFrames.h"
#include "engine/base/Math.h"
#include "engine/drawing/Sprite.h"

namespace engine {

// Bones, skins and named animations of one figure, as assets/animations has them. Many skeletons share one.
// Positions are in canvas units, from the parent bone; angles in degrees.
struct SkeletonData {
  struct BonePose {
    Vec2 position;
    float rotation = 0;
    Vec2 scale{1, 1};
  };
  struct Bone {
    std::string name;
    int parent = -1;  // always an earlier one
    BonePose setup;
  };

  // A sprite that a slot can show, and where it lies on the slot's bone.
  struct Look {
    std::shared_ptr<Sprite> sprite;
    BonePose place;
    Vec2 size;
  };
  struct SlotPose {
    Color color;
    int look = 0;  // an index into the names of the slot; -1: nothing shows
  };
  struct Slot {
    std::string name;
    int bone = 0;
    std::vector<std::string> looks;  // names; the first is shown at the start
    SlotPose setup;
  };
  struct Skin {
    struct Entry {
      int slot = 0, look = 0;
      Look shown;
    };
    std::string name;
    std::vector<Entry> entries;
  };

  enum class Channel { Position, Rotation, Scale, Color, Alpha, Look };
  struct Line {
    Channel channel;
    int target = 0;  // the bone or slot
    KeyFrames keys;
  };
  struct Animation {
    std::string name;
    float length = 0;
    std::vector<Line> lines;
  };

  std::vector<Bone> bones;
  std::vector<Slot> slots;  // in the order in which they are drawn
  std::vector<Skin> skins;  // the first is called "default" and shows through the others
  std::vector<Animation> animations;

  // Null: there is none, or it is damaged; the log tells what is wrong.
  static std::shared_ptr<const SkeletonData> Load(const std::string& name);
  // Takes this text instead of the file.
  static std::shared_ptr<const SkeletonData> Read(const std::string& name, const std::string& xml);

  std::vector<std::string> GetAnimations() const;
  std::vector<std::string> GetSkins() const;
  const Animation* FindAnimation(std::string_view name) const;  // null: there is none
  float GetDuration(std::string_view animation) const;          // 0: there is none
};

// By its name. False: there is none.
bool FromText(std::string_view name, std::shared_ptr<const SkeletonData>& value);

}  // namespace engine
