#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/KeyFrames.h"
#include "engine/base/Math.h"
#include "engine/drawing/Sprite.h"

namespace engine {

// Bones, skins and animations of one figure, from a file in assets/animations. Several skeletons can share
// them. Positions are in canvas units, relative to the parent bone; angles are in degrees.
struct SkeletonData {
  struct BonePose {
    Vec2 position;
    float rotation = 0;
    Vec2 scale{1, 1};
  };
  struct Bone {
    std::string name;
    int parent = -1;  // index of the parent bone, which always comes before its children; -1: none
    BonePose setup;
  };

  // A sprite that a slot can show, and its place on the bone of the slot.
  struct Look {
    std::shared_ptr<Sprite> sprite;
    BonePose place;
    Vec2 size;
  };
  struct SlotPose {
    Color color;
    int look = 0;  // index into Slot::looks; -1: the slot shows nothing
  };
  struct Slot {
    std::string name;
    int bone = 0;
    // Names of everything that the slot can show; the first one is shown by default.
    std::vector<std::string> looks;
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
    int target = 0;  // index of the bone or slot
    KeyFrames keys;
  };
  struct Animation {
    std::string name;
    float length = 0;
    std::vector<Line> lines;
  };

  std::vector<Bone> bones;
  std::vector<Slot> slots;  // slots in drawing order, the lowest first
  // The first skin is called "default"; its looks are visible where other skins have none.
  std::vector<Skin> skins;
  std::vector<Animation> animations;

  // Loads a skeleton by its name. Returns null if it is missing or damaged; the log contains the reason.
  static std::shared_ptr<const SkeletonData> Load(const std::string& name);
  // Reads a skeleton from an XML text. From then on, Load() returns this skeleton for the name.
  static std::shared_ptr<const SkeletonData> Read(const std::string& name, const std::string& xml);

  std::vector<std::string> GetAnimations() const;
  std::vector<std::string> GetSkins() const;
  const Animation* FindAnimation(std::string_view name) const;  // returns null if there is no such animation
  float GetDuration(std::string_view animation) const;  // returns seconds, or 0 if there is no such animation
};

// Loads skeleton data by its name. Returns false if that fails.
bool FromText(std::string_view name, std::shared_ptr<const SkeletonData>& value);

}  // namespace engine
