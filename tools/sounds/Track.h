#pragma once

#include <string>
#include <vector>

// A stereo sound. If the track loops, sounds that go on after its end continue at its start.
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

  // Adds a sample to the frame with this index. Ignored if the index lies behind the end of a track that
  // doesn't loop.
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
  // Removes the silence at the end and fades out the last moment.
  void Trim();
  void Save(const std::string& path) const;  // saves a FLAC file; throws std::runtime_error on failure

private:
  std::vector<Frame> m_frames;
  bool m_loops;
};
