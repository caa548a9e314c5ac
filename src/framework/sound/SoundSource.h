#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/sound/Voice.h"
#include "framework/Engine.h"

namespace vessa {

// Voices for short sounds. There are as many as ever played at once; each returns when its clip has ended.
class SoundSource {
public:
  // Makes some in advance. A maximum below 1: no limit.
  SoundSource(SceneObject& root, int count, int maxCount = -1);

  // False: the limit is reached.
  bool PlayClip2D(const std::shared_ptr<Sound>& clip, float volume) { return PlayClip3D(clip, {}, volume); }
  bool PlayClip3D(const std::shared_ptr<Sound>& clip, Vec3 position, float volume);
  bool IsPlaying(const std::string& clipName) const;
  void StopAll();
  void StopClipAll(const std::shared_ptr<Sound>& clip);
  void RecycleEnded();  // once a frame

  // A voice that is kept until it is released by its name. Null: the limit is reached.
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
