/*
 * Adds reverberation to finished tracks, measures how loud they sound and scales them to a wanted
 * loudness. FinishClip does all this for short sounds, in an order that matters: reverberation
 * changes the loudness, and trimming compares samples with a fixed level, so it comes after the
 * scaling. Rooms and filters carry state from one sample to the next, so they must get the samples
 * in order.
 */
#include "Mastering.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <stdexcept>
#include <utility>

namespace {

constexpr int lineCount = 8;

// Simulates the reverberation of a room with echoes that feed each other and lose high frequencies each time.
class Room {
public:
  explicit Room(double seconds)
  {
    constexpr std::array<int, lineCount> lengths{1427, 1783, 1973, 2099, 2543, 2879, 3221, 3517};
    for (int i = 0; i < lineCount; ++i) {
      m_lines[i].echo.resize(lengths[i]);
      // A sound passes a line once per its length, so this loss per pass adds up to 60 dB in the
      // given time. With 1427 samples and 1.4 seconds it is 10^-0.064, about 0.86.
      m_lines[i].fall = std::pow(10, -3 * lengths[i] / (seconds * Track::rate));
    }
  }

  Track::Frame Step(const Track::Frame& in)
  {
    std::array<float, lineCount> heard;
    float sum = 0;
    for (int i = 0; i < lineCount; ++i) {
      Line& line = m_lines[i];
      line.dull += 0.55f * (line.echo[line.at] - line.dull);
      heard[i] = line.dull * line.fall;
      sum += heard[i];
    }
    Track::Frame out;
    for (int i = 0; i < lineCount; ++i) {
      Line& line = m_lines[i];
      // Subtracting a quarter of the sum from each line mixes all lines without changing their
      // total energy. Only fall and dull make the sound die away; a larger share could make it
      // grow.
      line.echo[line.at] = heard[i] - sum * 2 / lineCount + (i % 2 ? in.left : in.right);
      line.at = (line.at + 1) % line.echo.size();
      (i % 2 ? out.left : out.right) += (i % 4 < 2 ? heard[i] : -heard[i]) * 0.5f;
    }
    return out;
  }

private:
  struct Line {
    std::vector<float> echo;
    std::size_t at = 0;
    float fall = 0, dull = 0;
  };
  std::array<Line, lineCount> m_lines;
};

// A second-order filter (biquad).
struct Filter {
  double b0, b1, b2, a1, a2;
  double x1 = 0, x2 = 0, y1 = 0, y2 = 0;

  double Step(double x)
  {
    const double y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
    // Shifts the history: the newest value moves in and the previous one becomes the second last.
    x2 = std::exchange(x1, x);
    y2 = std::exchange(y1, y);
    return y;
  }
};

// Weights frequencies as the ear does, with the two filters of ITU-R BS.1770 for 48,000 samples per second.
class Ear {
public:
  double Energy(double sample)
  {
    const double heard = m_low.Step(m_head.Step(sample));
    return heard * heard;
  }

private:
  Filter m_head{1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585};
  Filter m_low{1, -2, 1, -1.99004745483398, 0.99007225036621};
};

}  // namespace

Track Reverberate(const Track& track, double seconds)
{
  const auto& frames = track.GetFrames();
  Track result(double(frames.size()) / Track::rate, track.Loops());
  Room room(seconds);
  // A loop repeats without end, so the reverberation of its end is still heard at its start.
  if (track.Loops()) {
    for (const Track::Frame& frame : frames)
      room.Step(frame);
  }
  std::ranges::transform(frames, result.GetFrames().begin(),
                         [&](const Track::Frame& frame) { return room.Step(frame); });
  return result;
}

float LoudestMoment(const Track& track, double seconds)
{
  const std::size_t window = seconds * Track::rate;
  // Each channel needs its own filters, because they remember past samples.
  Ear left, right;
  std::vector<double> energies;
  // The tiny start value keeps the logarithm finite for a silent track.
  double sum = 0, most = 1e-12;
  for (const Track::Frame& frame : track.GetFrames()) {
    energies.push_back(left.Energy(frame.left) + right.Energy(frame.right));
    // The sum covers the last window of samples: with 4800 of them, the 4801st energy comes in and
    // the first goes out.
    sum += energies.back();
    if (energies.size() > window)
      sum -= energies[energies.size() - 1 - window];
    most = std::max(most, sum);
  }
  return -0.691f + 10 * std::log10(most / window);
}

float Peak(const Track& track)
{
  float peak = 0;
  for (const Track::Frame& frame : track.GetFrames())
    peak = std::max({peak, std::abs(frame.left), std::abs(frame.right)});
  return peak;
}

void SetLoudness(Track& track, double seconds, float loudness)
{
  // 20 dB are a factor of 10 in amplitude, so raising -24 to -18 dB scales by about 2.
  track.Scale(std::pow(10, (loudness - LoudestMoment(track, seconds)) / 20));
  if (Peak(track) > 0.95f)
    throw std::runtime_error("its peaks are too high for this loudness: " + std::to_string(Peak(track)));
}

Track FinishClip(Track track, float roomShare)
{
  if (roomShare > 0)
    track.Add(Reverberate(track, 1.4), roomShare);
  SetLoudness(track, 0.1, -18);
  track.Trim();
  return track;
}
