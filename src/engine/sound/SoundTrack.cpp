#include "engine/sound/SoundTrack.h"

#include <algorithm>

namespace engine {

SoundTrack::SoundTrack(std::shared_ptr<Sound> sound, float volume, bool isLooping)
    : m_sound(std::move(sound)), m_volume(volume), m_isLooping(isLooping)
{
  m_sound->PrepareToPlay();
}

void SoundTrack::MixInto(std::span<float> samples)
{
  if (!m_sound->m_isReady) {
    m_isEnded = m_isStopped.load();
    return;
  }
  m_piece.resize(samples.size());
  const std::size_t count = Read(m_piece);
  const bool isLast = m_isStopped;
  const float target = isLast ? 0 : m_volume.load();
  // A sound starts with its full volume. Later changes of the volume are spread over all samples, as a sudden
  // change would click.
  float gain = m_gain.value_or(target);
  const float step = (target - gain) / (float(samples.size()) / 2);
  for (std::size_t i = 0; i + 1 < count; i += 2) {
    gain += step;
    samples[i] += m_piece[i] * gain;
    samples[i + 1] += m_piece[i + 1] * gain;
  }
  m_gain = target;
  m_isEnded = count < samples.size() || isLast;
}

void SoundTrack::EndIfLate()
{
  if (!m_gain && !m_isLooping && std::chrono::steady_clock::now() - m_start > std::chrono::milliseconds(250))
    m_isEnded = true;
}

std::size_t SoundTrack::Read(std::span<float> samples)
{
  const SoundData& data = *m_sound->m_data;
  if (data.file) {
    if (!m_decoder)
      m_decoder.emplace(data.file);
    return m_decoder->Read(samples.data(), samples.size() / 2, m_isLooping) * 2;
  }
  std::size_t done = 0;
  while (done < samples.size() && !data.samples.empty()) {
    if (m_place == data.samples.size() && !m_isLooping)
      break;
    m_place %= data.samples.size();
    const std::size_t count = std::min(samples.size() - done, data.samples.size() - m_place);
    std::copy_n(data.samples.begin() + m_place, count, samples.begin() + done);
    m_place += count;
    done += count;
  }
  return done;
}

}  // namespace engine
