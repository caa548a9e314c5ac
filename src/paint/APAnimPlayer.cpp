#include "paint/APAnimPlayer.h"

#include "engine/animation/MeshRenderer.h"
#include "engine/animation/Particles.h"
#include "engine/animation/SkeletonRenderer.h"
#include "engine/animation/StatePlayer.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/SceneObject.h"

namespace vessa {

static constexpr const char *first = "once", *loop = "loop";  // names of skeletal animations

void APAnimPlayer_Active::Play()
{
  GetObject().SetActive(true);
  for (StatePlayer* const player : GetObject().GetAllBelow<StatePlayer>())
    player->Play(player->GetState());
}

void APAnimPlayer_Active::Stop()
{
  GetObject().SetActive(false);
}

void APAnimPlayer_Animation::Play()
{
  if (StatePlayer* const player = GetObject().Get<StatePlayer>())
    player->Play(animName);
}

void APAnimPlayer_Animation::Stop()
{
  if (StatePlayer* const player = GetObject().Get<StatePlayer>())
    player->Stop();
}

void APAnimPlayer_Animator::OnCreated()
{
  if (StatePlayer* const player = GetObject().Get<StatePlayer>())
    Subscribe(player->onComplete, &APAnimPlayer_Animator::OnComplete);
}

void APAnimPlayer_Animator::OnComplete(const std::string& state)
{
  if (state == playStateName && !nextStateName.empty())
    GetObject().Get<StatePlayer>()->Play(nextStateName);
}

void APAnimPlayer_Animator::Play()
{
  StatePlayer* const player = GetObject().Get<StatePlayer>();
  if (player && !playStateName.empty())
    player->Play(playStateName);
}

void APAnimPlayer_Animator::Stop()
{
  StatePlayer* const player = GetObject().Get<StatePlayer>();
  if (player && !stopStateName.empty())
    player->Play(stopStateName);
}

void APAnimPlayer_Material::SetTime(float time)
{
  m_playTime = time;
  for (MeshRenderer* const renderer : GetObject().GetAllBelow<MeshRenderer>()) {
    if (renderer->GetMaterial() && renderer->GetMaterial()->HasProperty("_APTime"))
      renderer->Values().SetNumber("_APTime", time);
  }
}

void APAnimPlayer_Material::Play()
{
  m_startPlay = true;
  SetTime(0);
}

void APAnimPlayer_Material::Stop()
{
  m_startPlay = false;
  SetTime(0);
}

void APAnimPlayer_Material::OnFrame()
{
  if (m_startPlay)
    SetTime(m_playTime + Clock::FrameTime());
}

void APAnimPlayer_Particle::Play()
{
  for (Particles* const particles : GetObject().GetAllBelow<Particles>())
    particles->Play();
}

void APAnimPlayer_Particle::Stop()
{
  for (Particles* const particles : GetObject().GetAllBelow<Particles>()) {
    particles->Stop();
    particles->Clear();
  }
}

static Skeleton* GetSkeleton(const SceneObject& object)
{
  const SkeletonRenderer* const renderer = object.Get<SkeletonRenderer>();
  return renderer ? renderer->GetSkeleton() : nullptr;
}

void APAnimPlayer_Skeletal::OnCreated()
{
  if (Skeleton* const skeleton = GetSkeleton(GetObject()))
    Subscribe(skeleton->onComplete, &APAnimPlayer_Skeletal::OnComplete);
  else
    Log::Error("APAnimPlayer_Skeletal: '" + GetObject().name + "' has no skeleton");
}

void APAnimPlayer_Skeletal::OnComplete()
{
  if (const auto onComplete = oneshot ? std::exchange(onOneShotComplete, nullptr) : nullptr)
    onComplete();
}

void APAnimPlayer_Skeletal::Play()
{
  Skeleton* const skeleton = GetSkeleton(GetObject());
  if (!skeleton)
    return;
  if (skeleton->GetData()->FindAnimation(first)) {
    skeleton->Play(0, first, false);
    skeleton->Queue(0, loop, true);
  } else {
    skeleton->Play(0, loop, true);
  }
  skeleton->SetTimeScale(1);
}

void APAnimPlayer_Skeletal::Stop()
{
  if (Skeleton* const skeleton = GetSkeleton(GetObject())) {
    skeleton->StopAll();
    skeleton->SetToSetupPose();
    skeleton->SetTimeScale(0);
  }
}

float APAnimPlayer_Skeletal::GetAnimDuration() const
{
  const Skeleton* const skeleton = GetSkeleton(GetObject());
  if (!skeleton)
    return 0;
  const SkeletonData& data = *skeleton->GetData();
  return data.GetDuration(data.FindAnimation(first) ? first : loop);
}

}  // namespace vessa
