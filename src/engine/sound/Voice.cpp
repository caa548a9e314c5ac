#include "engine/sound/Voice.h"

#include "engine/sound/SoundTrack.h"

namespace engine {

void Voice::OnCreated()
{
  speaker::Open();
}

void Voice::SetSound(std::shared_ptr<Sound> sound)
{
  Stop();
  m_sound = std::move(sound);
}

void Voice::SetVolume(float volume)
{
  m_volume = volume;
  if (m_track)
    m_track->SetVolume(volume);
}

void Voice::SetLooping(bool isLooping)
{
  m_isLooping = isLooping;
  if (m_track)
    m_track->SetLooping(isLooping);
}

void Voice::Play()
{
  Stop();
  if (!m_sound || !IsActive())
    return;
  m_track = std::make_shared<SoundTrack>(m_sound, m_volume, m_isLooping);
  speaker::Play(m_track);
}

void Voice::Stop()
{
  if (m_track)
    m_track->Stop();
  m_track = nullptr;
}

bool Voice::IsPlaying() const
{
  return m_track && !m_track->IsOver();
}

}  // namespace engine
