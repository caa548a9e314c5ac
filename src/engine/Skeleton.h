#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Component.h"
#include "engine/Mesh.h"

namespace engine {

class Texture;

// Bones, skins and named animations of one figure, read from assets/animations.
class SkeletonData {
public:
  static std::shared_ptr<SkeletonData> Load(
      const std::string& name);  // null: there is none, or it is damaged
  virtual ~SkeletonData() = default;

  virtual std::vector<std::string> GetAnimations() const = 0;
  virtual std::vector<std::string> GetSkins() const = 0;
  virtual float GetDuration(std::string_view animation) const = 0;  // 0: there is none
};

// A figure in its present pose. Time passes for it whether or not it is drawn, so its ends are always heard.
class Skeleton {
public:
  explicit Skeleton(std::shared_ptr<SkeletonData> data);
  ~Skeleton();

  const std::shared_ptr<SkeletonData>& GetData() const { return m_data; }
  void SetSkin(std::string_view name);
  void SetSkins(std::span<const std::string> names);  // combined: later ones cover earlier ones
  void SetToSetupPose();

  // Tracks lie over one another; mixing fades from the track's last animation. False: there is no such
  // animation.
  bool Play(int track, std::string_view animation, bool loops, float mixSeconds = 0);
  bool Queue(int track, std::string_view animation, bool loops, float delay = 0, float mixSeconds = 0);
  void Stop(int track, float mixSeconds = 0);
  void StopAll();
  void SetTime(int track, float seconds);
  float GetTime(int track) const;
  std::string GetAnimation(int track) const;
  void SetTimeScale(float scale);

  void Advance(float seconds);
  void MakeMesh(Mesh& mesh, Color color) const;
  std::shared_ptr<Texture> GetTexture() const;

  Event<int, std::string> onComplete;  // track and animation; for a loop at the end of each round

private:
  struct State;
  std::shared_ptr<SkeletonData> m_data;
  std::unique_ptr<State> m_state;
};

}  // namespace engine
