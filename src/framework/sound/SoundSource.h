#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/sound/Voice.h"
#include "framework/Engine.h"

namespace vessa {

// Pool of voices for the short sounds of SoundManager. A voice returns to the pool when its clip has ended.
class SoundSource {
public:
  // Creates "count" voices in advance. A maxCount below 1 means no limit.
  SoundSource(SceneObject& root, int count, int maxCount = -1);

  // Plays a clip. Returns false if all voices are in use and the limit is reached.
  bool PlayClip2D(const std::shared_ptr<Sound>& clip, float volume) { return PlayClip3D(clip, {}, volume); }
  bool PlayClip3D(const std::shared_ptr<Sound>& clip, Vec3 position, float volume);
  bool IsPlaying(const std::string& clipName) const;
  void StopAll();
  void StopClipAll(const std::shared_ptr<Sound>& clip);
  void RecycleEnded();  // Returns voices whose clips have ended to the pool. Called once in each frame.

  // Returns a voice that stays reserved until Release() is called with the same name, or null if the limit is
  // reached.
  Voice* Reserve(const std::string& name);
  void Release(const std::string& name);

private:
  struct Reserved {
    std::string name;
    Ref<Voice> voice;
  };

  Voice* Create();
  Voice* Take();
  void PutBack(Voice& voice);
  template <class Condition>
  void PutBackIf(Condition condition);

  Ref<SceneObject> m_root;
  int m_maxCount;
  std::vector<Ref<Voice>> m_audioSourceIdleList;
  std::vector<Ref<Voice>> m_audioSourceUsingList;
  std::vector<Reserved> m_soundPlayerList;
};

}  // namespace vessa
