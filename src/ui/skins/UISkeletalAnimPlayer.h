#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/animation/SkeletonGraphic.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"
#include "sdk/CallbackSlot.h"

namespace vessa {

// Plays the animations of its object's SkeletonGraphic. Play() and SetAnimation() can be called before the
// skeleton is loaded: the last call then starts its animation in the first frame.
class UISkeletalAnimPlayer : public Component {
public:
  void Init();
  SkeletonGraphic* GetAnimPlayer() const { return GetObject().Get<SkeletonGraphic>(); }
  void SetLoop(bool loop) { m_loop = loop; }
  bool GetLoop() const { return m_loop; }
  const std::vector<std::string>& GetAnimationNameList() const { return m_aniNameList; }
  const std::vector<std::string>& GetSkinNameList() const { return m_skinNameList; }
  float GetAnimationDuration(int index) const;  // in seconds; 0 if there is no such animation
  float GetAnimationDuration(const std::string& aniName) const;

  // An unknown name or index keeps the current animation.
  void SetAnimation(int index);
  void SetAnimation(const std::string& aniName);
  void Play(bool loop = false, bool isReset = false);
  void Play(int index, bool loop = false, bool isReset = false);
  void Play(const std::string& aniName, bool loop = false, bool isReset = false);
  // Without this overload, a string literal would be converted to a bool.
  void Play(const char* aniName, bool loop = false, bool isReset = false)
  {
    Play(std::string(aniName), loop, isReset);
  }
  // Plays an animation from its first frame on. An empty name plays the current animation, which at first is
  // the skeleton's first one.
  void PlayOnce(const std::string& aniName) { Play(aniName, false, true); }
  void PlayLooped(const std::string& aniName) { Play(aniName, true, true); }
  void PlayLooped() { Play(true, true); }
  void PlayWithTimeScale(const std::string& aniName, bool loop, float timeScale, bool isReset = false);
  // Plays the rest of an animation once, starting startT seconds after its beginning. If the skeleton isn't
  // loaded or has no such animation, onFinished is called at once.
  void PlayAnimationSegement(Ref<const Tracked> owner, const std::string& aniStr, float startT,
                             std::function<void()> onFinished);
  void Stop();  // stops the animation and returns to its first frame
  void Pause() { SetTimeScale(0); }
  void Resume() { SetTimeScale(1); }

  void SetSkin(int index);
  // Changes the skin. If no animation was started yet, shows the current one as it looks after "process"
  // seconds.
  void SetSkin(const std::string& skinName, float process = 1);
  void SetToSetupPose();
  // Shows the animation as it looks after t seconds, paused. Returns false if the skeleton isn't loaded or
  // has no such animation.
  bool PoseWithAnimation(const std::string& aniStr, float t);

  void Show() { GetObject().SetActive(true); }
  void Hide() { GetObject().SetActive(false); }
  void SetAlpha(float alpha);
  Sequence DoFade(float alpha, float time, Ease ease);

  CallbackSlot<> startHandler;
  CallbackSlot<> completeHandler;  // called at the end of each round of an animation

  void OnCreated() override { Init(); }
  void OnFirstFrame() override;

private:
  struct PlayInfo {
    bool isReset = false;
    int index = -1;
    float timeScale = -1;
    std::string aniName;
  };

  Skeleton* GetSkeleton() const;  // returns null until the skeleton is loaded
  void Start(bool isReset, float timeScale);
  void Ask(bool loop, const PlayInfo& info);
  void SetTimeScale(float timeScale);
  void OnStart() { startHandler.Call(); }
  void OnComplete() { completeHandler.Call(); }

  std::vector<std::string> m_aniNameList, m_skinNameList;
  std::string m_curAniName;
  bool m_loop = false;
  std::optional<PlayInfo> m_playInfo;  // stored call that takes effect in the first frame
  int m_skinIndex = -1;                // index of the skin to set in the first frame; -1 and 0: none
  bool m_isInit = false;

  REFLECT_FIELDS(UISkeletalAnimPlayer)
};

}  // namespace vessa
