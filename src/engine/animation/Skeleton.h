#pragma once

#include <optional>
#include <span>

#include "engine/animation/SkeletonData.h"
#include "engine/base/Event.h"
#include "engine/drawing/Mesh.h"

namespace engine {

// A figure in its present pose. Time passes for it whether or not it is drawn, so its ends are always heard.
class Skeleton : public Tracked {
public:
  explicit Skeleton(std::shared_ptr<const SkeletonData> data);
  ~Skeleton() override;

  const std::shared_ptr<const SkeletonData>& GetData() const { return m_data; }
  void SetSkin(std::string_view name);
  void SetSkins(std::span<const std::string> names);  // combined: later ones cover earlier ones
  // The pose always follows from the tracks alone. This also ends what still fades out of them.
  void SetToSetupPose();

  // Tracks lie over one another; mixing fades from the track's last animation. One that has ended shows its
  // last pose until something else is played. False: there is no such animation.
  bool Play(int track, std::string_view animation, bool loops, float mixSeconds = 0);
  // After the end of what was last played or queued there (of its present round, if it loops).
  bool Queue(int track, std::string_view animation, bool loops, float delay = 0, float mixSeconds = 0);
  void Stop(int track, float mixSeconds = 0);
  void StopAll();
  void SetTime(int track, float seconds);
  float GetTime(int track) const;  // within the present round
  std::string GetAnimation(int track) const;
  void SetTimeScale(float scale) { m_timeScale = scale; }

  void Advance(float seconds);
  // Whether its pose has changed since the caller last asked with this counter.
  bool HasChangedSince(unsigned& seen) const;
  void MakeMesh(Mesh& mesh, Color color) const;
  // From the bone's own space into that of the figure, in the present pose. Nothing: it has no such bone.
  std::optional<Matrix> GetBonePlace(std::string_view bone) const;
  std::shared_ptr<Texture> GetTexture() const;

  // Track and animation.
  Event<int, std::string> onStart;
  Event<int, std::string> onComplete;  // for a loop at the end of each round

private:
  struct Pose;
  struct Entry;
  struct Track;

  Track& GetTrack(int index);
  void Start(int track, const SkeletonData::Animation* animation, bool loops, float mixSeconds);
  void StepTrack(int index, double seconds);
  Pose GetPose() const;
  std::vector<Matrix> PlaceBones(const Pose& pose) const;

  std::shared_ptr<const SkeletonData> m_data;
  std::vector<Track> m_tracks;
  std::vector<std::vector<const SkeletonData::Look*>> m_looks;  // by slot and name, as the skins have them
  float m_timeScale = 1;
  unsigned m_changes = 1;
};

// A component that shows one.
class ShowsSkeleton {
public:
  virtual ~ShowsSkeleton() = default;
  virtual Skeleton* GetSkeleton() const = 0;  // null without data
};

}  // namespace engine
