#include "framework/sound/SoundSource.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"

namespace vessa {

SoundSource::SoundSource(SceneObject& root, int count, int maxCount) : m_root(&root), m_maxCount(maxCount)
{
  for (int i = 0; i < count; ++i) {
    if (Voice* const voice = Create())
      m_audioSourceIdleList.push_back(voice);
  }
}

Voice* SoundSource::Create()
{
  const int count =
      int(m_audioSourceIdleList.size() + m_audioSourceUsingList.size() + m_soundPlayerList.size());
  if (!m_root || (m_maxCount >= 1 && count >= m_maxCount))
    return nullptr;
  SceneObject& object = m_root->AddChild("sound_" + std::to_string(count));
  Voice& voice = object.Add<Voice>();
  object.SetActive(false);
  return &voice;
}

Voice* SoundSource::Take()
{
  Voice* voice = nullptr;
  if (m_audioSourceIdleList.empty()) {
    voice = Create();
  } else {
    voice = m_audioSourceIdleList.front().Get();
    m_audioSourceIdleList.erase(m_audioSourceIdleList.begin());
  }
  if (voice)
    voice->GetObject().SetActive(true);
  return voice;
}

void SoundSource::PutBack(Voice& voice)
{
  voice.Stop();
  voice.SetSound(nullptr);
  voice.SetLooping(false);
  voice.GetObject().SetActive(false);
  voice.GetObject().SetLocalPosition({});
  m_audioSourceIdleList.push_back(&voice);
}

template <class Condition>
void SoundSource::PutBackIf(Condition condition)
{
  for (std::size_t i = m_audioSourceUsingList.size(); i-- > 0;) {
    const Ref<Voice> voice = m_audioSourceUsingList[i];
    if (voice && !condition(*voice))
      continue;
    m_audioSourceUsingList.erase(m_audioSourceUsingList.begin() + i);
    if (voice)
      PutBack(*voice);
  }
}

bool SoundSource::PlayClip3D(const std::shared_ptr<Sound>& clip, Vec3 position, float volume)
{
  Voice* const voice = Take();
  if (!voice)
    return false;
  m_audioSourceUsingList.push_back(voice);
  voice->GetObject().SetWorldPosition(position);
  voice->SetSound(clip);
  voice->SetVolume(volume);
  voice->Play();
  return true;
}

bool SoundSource::IsPlaying(const std::string& clipName) const
{
  return std::ranges::any_of(m_audioSourceUsingList, [&](const Ref<Voice>& voice) {
    return voice && voice->GetSound() && voice->GetSound()->GetName() == clipName;
  });
}

void SoundSource::StopAll()
{
  PutBackIf([](const Voice&) { return true; });
}

void SoundSource::StopClipAll(const std::shared_ptr<Sound>& clip)
{
  PutBackIf([&](const Voice& voice) { return voice.GetSound() == clip; });
}

void SoundSource::RecycleEnded()
{
  PutBackIf([](const Voice& voice) { return !voice.IsPlaying(); });
}

Voice* SoundSource::Reserve(const std::string& name)
{
  Voice* const voice = Take();
  if (voice)
    m_soundPlayerList.push_back({name, voice});
  return voice;
}

void SoundSource::Release(const std::string& name)
{
  const auto player = std::ranges::find(m_soundPlayerList, name, &Reserved::name);
  if (player == m_soundPlayerList.end())
    return;
  const Ref<Voice> voice = player->voice;
  m_soundPlayerList.erase(player);
  if (voice)
    PutBack(*voice);
}

}  // namespace vessa
