#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/animation/SkeletonGraphic.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"
#include "sdk/CallbackSlot.h"

namespace vessa {

// Plays the animations of the skeleton beside it. What is asked of it before that skeleton is there is done
// in the first frame; the last wish counts.
class UISkeletalAnimPlayer : public Component {
public:
  void Init();
  SkeletonGraphic* GetAnimPlayer() const { return GetObject().Get<SkeletonGraphic>(); }
  void SetLoop(bool loop) { m_loop = loop; }
  bool GetLoop() const { return m_loop; }
  const std::vector<std::string>& GetAnimationNameList() const { return m_aniNameList; }
  const std::vector<std::string>& GetSkinNameList() const { return m_skinNameList; }
  float GetAnimationDuration(int index) const;  // 0: there is none
  float GetAnimationDuration(const std::string& aniName) const;

  // Unknown names and numbers change nothing.
  void SetAnimation(int index);
  void SetAnimation(const std::string& aniName);
  void Play(bool loop = false, bool isReset = false);
  void Play(int index, bool loop = false, bool isReset = false);
  void Play(const std::string& aniName, bool loop = false, bool isReset = false);
  void Play(const char* aniName, bool loop = false, bool isReset = false)  // else a literal would be a bool
  {
    Play(std::string(aniName), loop, isReset);
  }
  // From its first frame on; without a name the present one, which is at first the skeleton's first.
  void PlayOnce(const std::string& aniName) { Play(aniName, false, true); }
  void PlayLooped(const std::string& aniName) { Play(aniName, true, true); }
  void PlayLooped() { Play(true, true); }
  void PlayWithTimeScale(const std::string& aniName, bool loop, float timeScale, bool isReset = false);
  // Once, from this second on. Without such an animation it is finished at once.
  void PlayAnimationSegement(Ref<const Tracked> owner, const std::string& aniStr, float startT,
                             std::function<void()> onFinished);
  void Stop();  // back to the first frame
  void Pause() { SetTimeScale(0); }
  void Resume() { SetTimeScale(1); }

  void SetSkin(int index);
  // While nothing plays, it shows the present animation at this second.
  void SetSkin(const std::string& skinName, float process = 1);
  void SetToSetupPose();
  bool PoseWithAnimation(const std::string& aniStr, float t);  // false: there is none of this name

  void Show() { GetObject().SetActive(true); }
  void Hide() { GetObject().SetActive(false); }
  void SetAlpha(float alpha);
  Sequence DoFade(float alpha, float time, Ease ease);

  CallbackSlot<> startHandler;
  CallbackSlot<> completeHandler;  // at the end of each round

  void OnCreated() override { Init(); }
  void OnFirstFrame() override;

private:
  struct PlayInfo {
    bool isReset = false;
    int index = -1;
    float timeScale = -1;
    std::string aniName;
  };

  Skeleton* GetSkeleton() const;  // null until it is ready
  void Start(bool isReset, float timeScale);
  void Ask(bool loop, const PlayInfo& info);
  void SetTimeScale(float timeScale);
  void OnStart(int, const std::string&) { startHandler.Call(); }
  void OnComplete(int, const std::string&) { completeHandler.Call(); }

  std::vector<std::string> m_aniNameList, m_skinNameList;
  std::string m_curAniName;
  bool m_loop = false;
  std::optional<PlayInfo> m_playInfo;  // for the first frame
  int m_skinIndex = -1;                // likewise
  bool m_isInit = false;

  REFLECT_FIELDS(UISkeletalAnimPlayer)
};

}  // namespace vessa
