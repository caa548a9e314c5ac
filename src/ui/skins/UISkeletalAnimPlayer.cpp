/*
 * Plays, poses and skins a skeleton, and copes with calls that come before the skeleton is
 * available. Until Init() has succeeded, SetAnimation() and Ask() keep the latest request in
 * m_playInfo, and OnFirstFrame() carries it out. After that, the Play methods go through Ask(),
 * which chooses the animation, and Start(), which stops what is playing and plays m_curAniName.
 * GetSkeleton() returns null until Init() has succeeded, so its callers check the result.
 */
#include "ui/skins/UISkeletalAnimPlayer.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/scene/SceneObject.h"

namespace vessa {

void UISkeletalAnimPlayer::Init()
{
  // After a success the graphic is taken as null, so a repeated call returns below and doesn't
  // subscribe twice. A failed call changes nothing and can be repeated.
  SkeletonGraphic* const graphic = m_isInit ? nullptr : GetAnimPlayer();
  Skeleton* const skeleton = graphic ? graphic->GetSkeleton() : nullptr;
  if (!skeleton)
    return;
  m_isInit = true;
  m_skinNameList = skeleton->GetData()->GetSkins();
  m_aniNameList = skeleton->GetData()->GetAnimations();
  if (m_aniNameList.empty())
    Log::Warning("The skeleton of '" + GetObject().name + "' has no animation");
  else if (m_curAniName.empty())
    m_curAniName = m_aniNameList.front();
  Subscribe(skeleton->onStart, &UISkeletalAnimPlayer::OnStart);
  Subscribe(skeleton->onComplete, &UISkeletalAnimPlayer::OnComplete);
}

void UISkeletalAnimPlayer::OnFirstFrame()
{
  Init();
  if (!m_isInit)
    return Log::Error("'" + GetObject().name + "' has no skeleton to play");
  const auto asked = std::exchange(m_playInfo, {});
  if (m_skinIndex > 0)
    SetSkin(m_skinIndex);
  if (!asked)
    return;
  if (asked->aniName.empty())
    SetAnimation(asked->index);
  else
    SetAnimation(asked->aniName);
  // A request stored by SetAnimation() has the default time scale of -1 and is played at normal
  // speed.
  Start(asked->isReset, asked->timeScale > 0 ? asked->timeScale : 1);
}

Skeleton* UISkeletalAnimPlayer::GetSkeleton() const
{
  SkeletonGraphic* const graphic = m_isInit ? GetAnimPlayer() : nullptr;
  return graphic ? graphic->GetSkeleton() : nullptr;
}

float UISkeletalAnimPlayer::GetAnimationDuration(int index) const
{
  return index >= 0 && index < int(m_aniNameList.size()) ? GetAnimationDuration(m_aniNameList[index]) : 0;
}

float UISkeletalAnimPlayer::GetAnimationDuration(const std::string& aniName) const
{
  const Skeleton* const skeleton = GetSkeleton();
  return skeleton ? skeleton->GetData()->GetDuration(aniName) : 0;
}

void UISkeletalAnimPlayer::SetAnimation(int index)
{
  if (!m_isInit)
    m_playInfo = PlayInfo{.index = index};
  else if (index >= 0 && index < int(m_aniNameList.size()))
    m_curAniName = m_aniNameList[index];
}

void UISkeletalAnimPlayer::SetAnimation(const std::string& aniName)
{
  if (!m_isInit)
    m_playInfo = PlayInfo{.aniName = aniName};
  else if (std::ranges::find(m_aniNameList, aniName) != m_aniNameList.end())
    m_curAniName = aniName;
}

void UISkeletalAnimPlayer::Ask(bool loop, const PlayInfo& info)
{
  m_loop = loop;
  if (!m_isInit) {
    m_playInfo = info;
    return;
  }
  // A request can still be waiting if PoseWithAnimation() completed Init() before the first frame.
  // It is dropped so that OnFirstFrame() doesn't play it over this newer one.
  m_playInfo.reset();
  // Play() without a name or index arrives here with index -1, which SetAnimation() ignores, so
  // the current animation is kept.
  if (info.aniName.empty())
    SetAnimation(info.index);
  else
    SetAnimation(info.aniName);
  Start(info.isReset, info.timeScale);
}

void UISkeletalAnimPlayer::Play(bool loop, bool isReset)
{
  Ask(loop, {.isReset = isReset, .timeScale = 1});
}

void UISkeletalAnimPlayer::Play(int index, bool loop, bool isReset)
{
  Ask(loop, {.isReset = isReset, .index = index, .timeScale = 1});
}

void UISkeletalAnimPlayer::Play(const std::string& aniName, bool loop, bool isReset)
{
  PlayWithTimeScale(aniName, loop, 1, isReset);
}

void UISkeletalAnimPlayer::PlayWithTimeScale(const std::string& aniName, bool loop, float timeScale,
                                             bool isReset)
{
  Ask(loop, {.isReset = isReset, .timeScale = timeScale, .aniName = aniName});
}

void UISkeletalAnimPlayer::Start(bool isReset, float timeScale)
{
  Skeleton* const skeleton = GetSkeleton();
  if (!skeleton)
    return;
  if (isReset)
    skeleton->SetToSetupPose();
  skeleton->SetTimeScale(timeScale);
  skeleton->StopAll();
  skeleton->Play(0, m_curAniName, m_loop);
}

void UISkeletalAnimPlayer::PlayAnimationSegement(Ref<const Tracked> owner, const std::string& aniStr,
                                                 float startT, std::function<void()> onFinished)
{
  if (!PoseWithAnimation(aniStr, startT)) {
    if (onFinished)
      onFinished();
    return;
  }
  // PoseWithAnimation() has left the animation paused at startT and not looping. The handler is
  // set before the time scale of 1 lets it run on.
  completeHandler.Set(std::move(owner), [this, onFinished = std::move(onFinished)] {
    completeHandler.Clear();  // the handler was only meant for this one playback
    if (onFinished)
      onFinished();
  });
  SetTimeScale(1);
}

void UISkeletalAnimPlayer::Stop()
{
  // Also cancels a request that is still waiting for the first frame.
  m_playInfo.reset();
  if (Skeleton* const skeleton = GetSkeleton()) {
    skeleton->SetToSetupPose();
    // A time scale of 0 holds the animation at its beginning, from where Resume() lets it run.
    Start(false, 0);
  }
}

void UISkeletalAnimPlayer::SetTimeScale(float timeScale)
{
  if (Skeleton* const skeleton = GetSkeleton())
    skeleton->SetTimeScale(timeScale);
}

void UISkeletalAnimPlayer::SetSkin(int index)
{
  Skeleton* const skeleton = GetSkeleton();
  // Before Init() has succeeded the index is only stored, unchecked; OnFirstFrame() passes it in
  // again, and the range is checked then.
  if (!skeleton)
    m_skinIndex = index;
  else if (index >= 0 && index < int(m_skinNameList.size()))
    skeleton->SetSkin(m_skinNameList[index]);
}

void UISkeletalAnimPlayer::SetSkin(const std::string& skinName, float process)
{
  Skeleton* const skeleton = GetSkeleton();
  // Unlike an index, a skin name given too early isn't stored.
  if (!skeleton)
    return;
  skeleton->SetSkin(skinName);
  if (skeleton->GetAnimation(0).empty())
    PoseWithAnimation(m_curAniName, process);
}

void UISkeletalAnimPlayer::SetToSetupPose()
{
  if (Skeleton* const skeleton = GetSkeleton())
    skeleton->SetToSetupPose();
}

bool UISkeletalAnimPlayer::PoseWithAnimation(const std::string& aniStr, float t)
{
  // Tries Init() itself, so a pose can be set before the first frame if the skeleton is there by
  // then. An unknown animation is rejected before anything is changed.
  Init();
  Skeleton* const skeleton = GetSkeleton();
  if (!skeleton || !skeleton->GetData()->FindAnimation(aniStr))
    return false;
  m_curAniName = aniStr;
  skeleton->StopAll();
  skeleton->Play(0, aniStr, false);
  skeleton->SetTime(0, t);
  skeleton->SetTimeScale(0);
  return true;
}

void UISkeletalAnimPlayer::SetAlpha(float alpha)
{
  if (SkeletonGraphic* const graphic = GetAnimPlayer())
    graphic->SetAlpha(alpha);
}

Sequence UISkeletalAnimPlayer::DoFade(float alpha, float time, Ease ease)
{
  // Uses the graphic directly, so fading doesn't depend on Init(). Without a graphic, the caller
  // gets an empty sequence.
  SkeletonGraphic* const graphic = GetAnimPlayer();
  return graphic ? Tween().Append(FadeTo(*graphic, alpha, time).With(ease)) : Sequence();
}

}  // namespace vessa
