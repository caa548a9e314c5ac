#pragma once

#include <string>
#include <vector>

// Sound over time, left and right. In a loop, what rings on after the end takes up at the start.
class Track {
public:
  static constexpr int rate = 48000;

  explicit Track(double seconds, bool loops = false) : m_frames(std::size_t(seconds * rate)), m_loops(loops)
  {
  }

  struct Frame {
    float left = 0, right = 0;
  };
  std::vector<Frame>& GetFrames() { return m_frames; }
  const std::vector<Frame>& GetFrames() const { return m_frames; }
  bool Loops() const { return m_loops; }

  // Ignored where it lies outside.
  void Add(std::size_t at, float left, float right)
  {
    if (m_loops)
      at %= m_frames.size();
    if (at < m_frames.size()) {
      m_frames[at].left += left;
      m_frames[at].right += right;
    }
  }
  void Add(const Track& other, float share);
  void Scale(float factor);
  // Cuts the silence at the end, and lets the last moment fade.
  void Trim();
  void Save(const std::string& path) const;  // as FLAC; throws std::runtime_error

private:
  std::vector<Frame> m_frames;
  bool m_loops;
};
