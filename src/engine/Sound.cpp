#include "engine/Sound.h"

#include <filesystem>
#include <map>

#include "engine/Application.h"
#include "engine/FileWriter.h"
#include "engine/Log.h"
#include "engine/Pool.h"
#include "engine/Resources.h"
#include "engine/SoundTrack.h"

namespace engine {

static constexpr std::uintmax_t smallFile = 300'000;  // decoded before a frame notices
static constexpr double shortClip = 5;                // seconds

// Those that somebody holds, so that each is decoded once.
static PerRun<std::map<std::string, std::weak_ptr<Sound>>> known;

std::shared_ptr<Sound> Sound::Get(const std::string& path)
{
  std::weak_ptr<Sound>& entry = (*known)[path];
  if (const auto sound = entry.lock())
    return sound;
  for (const char* const extension : {".flac", ".ogg", ".wav"}) {
    const std::string file = Resources::FindFile(path + extension);
    if (file.empty())
      continue;
    const std::shared_ptr<Sound> sound(new Sound(path, file));
    entry = sound;
    return sound;
  }
  return nullptr;
}

Sound::Sound(std::string path, std::string file) : m_path(std::move(path)), m_file(std::move(file)) {}

Sound::~Sound() = default;

std::string Sound::GetName() const
{
  return m_path.substr(m_path.rfind('/') + 1);
}

void Sound::Prepare()
{
  if (!m_isReady)
    Pool::Run([sound = shared_from_this()] { sound->Load(); });
}

// A short clip must sound at once; a long one may begin some frames later.
void Sound::PrepareToPlay()
{
  std::error_code error;
  if (m_isReady || std::filesystem::file_size(m_file, error) > smallFile)
    Prepare();
  else
    Load();
}

float Sound::GetLength()
{
  Load();
  return float(m_data->length);
}

void Sound::Load()
{
  std::call_once(m_isLoaded, [this] {
    auto data = std::make_unique<SoundData>();
    const auto file = std::make_shared<std::string>();
    ReadWholeFile(m_file, *file);
    SoundDecoder decoder(file);
    data->length = decoder.GetLength();
    if (data->length == 0)
      Log::Error("'" + m_path + "' is no sound");
    if (data->length > shortClip)
      data->file = file;
    else
      data->samples = decoder.ReadAll();
    m_data = std::move(data);
    m_isReady = true;
  });
}

}  // namespace engine
