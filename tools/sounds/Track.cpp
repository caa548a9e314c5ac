/*
 * Mixes, scales, trims and saves the samples of a track. Mixing one track into another goes
 * through the Add for single samples, so its rules for looping and for the end apply there too.
 */
#include "Track.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <random>
#include <sndfile.hh>
#include <stdexcept>

void Track::Add(const Track& other, float share)
{
  for (std::size_t i = 0; i < other.m_frames.size(); ++i)
    Add(i, other.m_frames[i].left * share, other.m_frames[i].right * share);
}

void Track::Scale(float factor)
{
  for (Frame& frame : m_frames) {
    frame.left *= factor;
    frame.right *= factor;
  }
}

void Track::Trim()
{
  constexpr float silence = 0.0005f;  // amplitude of -66 dB
  constexpr int fade = rate / 50;
  // Searches from the end for the last audible frame; base() is the position just after it. A
  // silent track loses all its frames, and the fade then has nothing to do.
  const auto last = std::find_if(m_frames.rbegin(), m_frames.rend(), [](const Frame& frame) {
    return std::max(std::abs(frame.left), std::abs(frame.right)) > silence;
  });
  m_frames.erase(last.base(), m_frames.end());
  const int length = std::min<int>(fade, m_frames.size());
  for (int i = 0; i < length; ++i) {
    Frame& frame = m_frames[m_frames.size() - 1 - i];
    frame.left *= float(i) / length;
    frame.right *= float(i) / length;
  }
}

void Track::Save(const std::string& path) const
{
  // Adds noise of about one step (dither), which hides that quiet endings are rounded to 16 bits.
  std::minstd_rand random(1);
  std::uniform_real_distribution<float> half(-0.5f, 0.5f);
  const auto toStep = [&](float value) {
    // Exact zeros get no noise, so digital silence stays silent. The fixed seed makes each run add
    // the same noise.
    const float noise = value == 0 ? 0 : half(random) + half(random);
    return std::int16_t(std::lround(std::clamp(value * 32767 + noise, -32767.0f, 32767.0f)));
  };
  std::vector<std::int16_t> steps;
  steps.reserve(m_frames.size() * 2);
  for (const Frame& frame : m_frames) {
    steps.push_back(toStep(frame.left));
    steps.push_back(toStep(frame.right));
  }
  SndfileHandle file(path, SFM_WRITE, SF_FORMAT_FLAC | SF_FORMAT_PCM_16, 2, rate);
  // Counts single samples, two per frame.
  if (file.write(steps.data(), steps.size()) != sf_count_t(steps.size()))
    throw std::runtime_error("Can't write " + path + ": " + file.strError());
}
