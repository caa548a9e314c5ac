#pragma once

#include <cstddef>
#include <memory>
#include <string>
#include <vector>

namespace engine {

// Decodes a sound file in memory into samples for the speaker: left and right in turn, at
// Speaker::sampleRate.
class SoundDecoder {
public:
  explicit SoundDecoder(std::shared_ptr<const std::string> file);
  ~SoundDecoder();
  SoundDecoder(const SoundDecoder&) = delete;

  double GetLength() const;  // length in seconds; 0 if the file is no sound
  // Fills in this many pairs of samples and returns their number. At the end of the sound there are fewer,
  // unless it loops and starts again.
  std::size_t Read(float* samples, std::size_t pairs, bool isLooping);
  std::vector<float> ReadAll();

private:
  struct File;
  bool Convert(bool isLooping);

  std::unique_ptr<File> m_file;
};

}  // namespace engine
