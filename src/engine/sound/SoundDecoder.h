#pragma once

#include <cstddef>
#include <memory>
#include <string>
#include <vector>

namespace engine {

// Turns a sound file in memory into samples as the speaker takes them: left and right in turn, at its rate.
class SoundDecoder {
public:
  explicit SoundDecoder(std::shared_ptr<const std::string> file);
  ~SoundDecoder();
  SoundDecoder(const SoundDecoder&) = delete;

  double GetLength() const;  // in seconds; 0: the file is no sound
  // Fills in so many pairs of samples. Fewer come at the end; a looping sound begins again there.
  std::size_t Read(float* samples, std::size_t pairs, bool isLooping);
  std::vector<float> ReadAll();

private:
  struct File;
  bool Convert(bool isLooping);

  std::unique_ptr<File> m_file;
};

}  // namespace engine
