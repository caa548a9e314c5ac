#include "framework/SoundSource.h"

#include <algorithm>

#include "engine/SceneObject.h"

namespace vessa {

SoundSource::SoundSource(SceneObject& root, int count, int maxCount) : m_Root(&root), m_MaxCount(maxCount)
{
  for (int i = 0; i < count; ++i) {
    if (Voice* const voice = Create())
      m_AudioSourceIdleList.push_back(voice);
  }
}

Voice* SoundSource::Create()
{
  const int count =
      int(m_AudioSourceIdleList.size() + m_AudioSourceUsingList.size() + m_SoundPlayerList.size());
  if (!m_Root || (m_MaxCount >= 1 && count >= m_MaxCount))
    return nullptr;
  SceneObject& object = m_Root->AddChild("sound_" + std::to_string(count));
  Voice& voice = object.Add<Voice>();
  object.SetActive(false);
  return &voice;
}

Voice* SoundSource::Take()
{
  Voice* voice = nullptr;
  if (m_AudioSourceIdleList.empty()) {
    voice = Create();
  } else {
    voice = m_AudioSourceIdleList.front().Get();
    m_AudioSourceIdleList.erase(m_AudioSourceIdleList.begin());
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
  m_AudioSourceIdleList.push_back(&voice);
}

template <class Condition>
void SoundSource::PutBackIf(Condition condition)
{
  for (std::size_t i = m_AudioSourceUsingList.size(); i-- > 0;) {
    const Ref<Voice> voice = m_AudioSourceUsingList[i];
    if (voice && !condition(*voice))
      continue;
    m_AudioSourceUsingList.erase(m_AudioSourceUsingList.begin() + i);
    if (voice)
      PutBack(*voice);
  }
}

bool SoundSource::PlayClip3D(const std::shared_ptr<Sound>& clip, Vec3 position, float volume)
{
  Voice* const voice = Take();
  if (!voice)
    return false;
  m_AudioSourceUsingList.push_back(voice);
  voice->GetObject().SetWorldPosition(position);
  voice->SetSound(clip);
  voice->SetVolume(volume);
  voice->Play();
  return true;
}

bool SoundSource::IsPlaying(const std::string& clipName) const
{
  return std::ranges::any_of(m_AudioSourceUsingList, [&](const Ref<Voice>& voice) {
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
    m_SoundPlayerList.push_back({name, voice});
  return voice;
}

void SoundSource::Release(const std::string& name)
{
  const auto player = std::ranges::find(m_SoundPlayerList, name, &Reserved::name);
  if (player == m_SoundPlayerList.end())
    return;
  const Ref<Voice> voice = player->voice;
  m_SoundPlayerList.erase(player);
  if (voice)
    PutBack(*voice);
}

}  // namespace vessa
