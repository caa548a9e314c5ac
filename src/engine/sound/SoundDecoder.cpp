#include "engine/sound/SoundDecoder.h"

#include <SDL_audio.h>
#include <sndfile.h>

#include <algorithm>
#include <cstring>

#include "engine/sound/Speaker.h"

namespace engine {

// A sound file in memory, opened with libsndfile.
struct SoundDecoder::File {
  std::shared_ptr<const std::string> bytes;
  sf_count_t place = 0;
  SF_INFO info{};
  SNDFILE* sound = nullptr;
  SDL_AudioStream* converter = nullptr;  // converts to the speaker's sample rate and two channels
  std::vector<float> piece;

  explicit File(std::shared_ptr<const std::string> bytes);
  ~File()
  {
    if (converter)
      SDL_FreeAudioStream(converter);
    if (sound)
      sf_close(sound);
  }

  // Callbacks with which libsndfile reads the file from memory.
  static sf_count_t GetSize(void* file) { return static_cast<File*>(file)->bytes->size(); }
  static sf_count_t GetPlace(void* file) { return static_cast<File*>(file)->place; }
  static sf_count_t Seek(sf_count_t offset, int from, void* self)
  {
    File& file = *static_cast<File*>(self);
    const sf_count_t start = from == SEEK_SET ? 0 : from == SEEK_CUR ? file.place : GetSize(self);
    return file.place = std::clamp<sf_count_t>(start + offset, 0, GetSize(self));
  }
  static sf_count_t Read(void* to, sf_count_t count, void* self)
  {
    File& file = *static_cast<File*>(self);
    count = std::min(count, GetSize(self) - file.place);
    std::memcpy(to, file.bytes->data() + file.place, count);
    file.place += count;
    return count;
  }
};

SoundDecoder::File::File(std::shared_ptr<const std::string> bytes) : bytes(std::move(bytes))
{
  SF_VIRTUAL_IO io{&GetSize, &Seek, &Read, nullptr, &GetPlace};
  sound = sf_open_virtual(&io, SFM_READ, &info, this);
  // Refuses unusual sample rates and more than 8 channels, as in damaged files. Converting them could turn a
  // few bytes into gigabytes.
  const bool isCommon = info.samplerate >= 4000 && info.samplerate <= 384'000 && info.channels <= 8;
  if (sound && isCommon)
    converter = SDL_NewAudioStream(AUDIO_F32SYS, info.channels, info.samplerate, AUDIO_F32SYS, 2,
                                   Speaker::sampleRate);
  constexpr int pieceLength = 1024;
  piece.resize(std::size_t(pieceLength) * info.channels);
}

SoundDecoder::SoundDecoder(std::shared_ptr<const std::string> file)
    : m_file(std::make_unique<File>(std::move(file)))
{
}

SoundDecoder::~SoundDecoder() = default;

double SoundDecoder::GetLength() const
{
  return m_file->converter ? double(m_file->info.frames) / m_file->info.samplerate : 0;
}

std::size_t SoundDecoder::Read(float* samples, std::size_t pairs, bool isLooping)
{
  constexpr std::size_t pairSize = 2 * sizeof(float);
  if (!m_file->converter)
    return 0;
  while (std::size_t(SDL_AudioStreamAvailable(m_file->converter)) < pairs * pairSize && Convert(isLooping)) {
  }
  const int size = SDL_AudioStreamGet(m_file->converter, samples, int(pairs * pairSize));
  return std::max(size, 0) / pairSize;
}

std::vector<float> SoundDecoder::ReadAll()
{
  constexpr double longest = 30;  // seconds per step; the header of a damaged file may claim any length
  std::vector<float> samples;
  const auto pairs = std::size_t(std::min(GetLength(), longest) * Speaker::sampleRate + 1);
  std::size_t read = 0;
  do {
    const std::size_t start = samples.size();
    samples.resize(start + pairs * 2);
    read = Read(samples.data() + start, pairs, false);
    samples.resize(start + read * 2);
  } while (read == pairs);
  return samples;
}

// Passes the next piece of the file to the converter. Returns false at the end of the file, unless the sound
// loops.
bool SoundDecoder::Convert(bool isLooping)
{
  const auto read = [this] {
    return sf_readf_float(m_file->sound, m_file->piece.data(), m_file->piece.size() / m_file->info.channels);
  };
  sf_count_t count = read();
  if (count <= 0 && isLooping && sf_seek(m_file->sound, 0, SEEK_SET) == 0)
    count = read();
  if (count <= 0) {
    SDL_AudioStreamFlush(m_file->converter);
    return false;
  }
  SDL_AudioStreamPut(m_file->converter, m_file->piece.data(),
                     int(count * m_file->info.channels * sizeof(float)));
  return true;
}

}  // namespace engine
