#include "engine/Sound.h"

#include "engine/Speaker.h"
#include "engine/Voice.h"

namespace engine {

struct Sound::Samples {};
struct Voice::Track {};

std::shared_ptr<Sound> Sound::Get(const std::string&)
{
  return nullptr;
}

Sound::Sound(std::string path) : m_path(std::move(path)) {}
Sound::~Sound() = default;

std::string Sound::GetName() const
{
  return m_path.substr(m_path.rfind('/') + 1);
}

void Sound::Prepare() {}

float Sound::GetLength()
{
  return 0;
}

void Voice::SetSound(std::shared_ptr<Sound> sound)
{
  m_sound = std::move(sound);
}

void Voice::SetVolume(float volume)
{
  m_volume = volume;
}

void Voice::SetLooping(bool isLooping)
{
  m_isLooping = isLooping;
}

void Voice::Play() {}
void Voice::Stop() {}

bool Voice::IsPlaying() const
{
  return false;
}

void Voice::OnDisabled() {}
void Voice::OnDestroyed() {}

std::vector<Speaker::Playing> Speaker::WhatPlays()
{
  return {};
}

std::span<const float> Speaker::LastSamples()
{
  return {};
}

}  // namespace engine
