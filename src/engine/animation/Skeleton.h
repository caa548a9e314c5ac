#pragma once

#include <optional>
#include <span>

#include "engine/animation/SkeletonData.h"
#include "engine/base/Event.h"
#include "engine/drawing/Mesh.h"

namespace engine {

// A figure of bones and sprites that plays animations. While the figure isn't drawn, the animations continue
// and raise onComplete, too, but not while its object is inactive.
class Skeleton : public Tracked {
public:
  explicit Skeleton(std::shared_ptr<const SkeletonData> data);
  ~Skeleton() override;

  const std::shared_ptr<const SkeletonData>& GetData() const { return m_data; }
  void SetSkin(std::string_view name);
  // Combines several skins; later skins cover earlier ones.
  void SetSkins(std::span<const std::string> names);
  // Ends all fades between animations. Nothing else has to be reset, as the pose always results from the
  // tracks alone.
  void SetToSetupPose();

  // Plays an animation on a track; tracks with higher numbers cover lower ones. If mixSeconds isn't 0, fades
  // from the track's last animation. The last pose stays after the end of an animation. Returns false if
  // there is no such animation.
  bool Play(int track, std::string_view animation, bool loops, float mixSeconds = 0);
  // Plays an animation after the end of the last one that was played or queued on the track. If that one
  // loops, its present repetition is completed first.
  bool Queue(int track, std::string_view animation, bool loops, float delay = 0, float mixSeconds = 0);
  void Stop(int track, float mixSeconds = 0);
  void StopAll();
  void SetTime(int track, float seconds);
  float GetTime(int track) const;  // seconds since the start of the animation, or of its present repetition
  std::string GetAnimation(int track) const;
  void SetTimeScale(float scale) { m_timeScale = scale; }

  void Advance(float seconds);
  // Returns whether the pose has changed since the last call with the same counter.
  bool HasChangedSince(unsigned& seen) const;
  void MakeMesh(Mesh& mesh, Color color) const;
  // Returns the transformation from the bone's space to that of the figure, in the present pose. Returns
  // nothing if there is no such bone.
  std::optional<Matrix> GetBonePlace(std::string_view bone) const;
  std::shared_ptr<Texture> GetTexture() const;

  // Raised when an animation starts, with the number of the track and the name of the animation.
  Event<int, std::string> onStart;
  // Raised at the end of an animation, and for a loop at the end of each repetition, with the same arguments
  // as onStart.
  Event<int, std::string> onComplete;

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
  // What each slot shows in the present skins, by slot and by index into Slot::looks; null: nothing.
  std::vector<std::vector<const SkeletonData::Look*>> m_looks;
  float m_timeScale = 1;
  unsigned m_changes = 1;
};

// Interface of components that show a skeleton.
class ShowsSkeleton {
public:
  virtual ~ShowsSkeleton() = default;
  virtual Skeleton* GetSkeleton() const = 0;  // returns null if no skeleton data is set
};

}  // namespace engine
