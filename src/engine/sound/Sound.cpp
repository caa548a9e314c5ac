#include "engine/sound/Sound.h"

#include <map>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/Pool.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Bundle.h"
#include "engine/sound/SoundTrack.h"

namespace engine {

// Files up to this size (in bytes) are decoded within a frame, without a noticeable delay.
static constexpr std::size_t smallFile = 30'000;
static constexpr double shortClip = 5;  // seconds; longer clips are decoded while they play

namespace {

// Cache of the sounds in use, so that each file is decoded only once.
struct Known : Tracked {
  Known() { Resources::onBundleChanged.Subscribe(this, &Known::Forget); }
  void Forget(const Bundle& bundle)
  {
    for (const std::string& file : bundle.ListFiles())
      sounds.erase(file.substr(0, file.rfind('.')));
  }

  std::map<std::string, std::weak_ptr<Sound>> sounds;
};
PerRun<Known> known;

}  // namespace

std::shared_ptr<Sound> Sound::Get(const std::string& path)
{
  std::weak_ptr<Sound>& entry = known->sounds[path];
  if (const auto sound = entry.lock())
    return sound;
  for (const char* const extension : {".flac", ".ogg", ".wav"}) {
    const AssetFile file = AssetFile::Find(path + extension);
    if (!file)
      continue;
    const std::shared_ptr<Sound> sound(new Sound(path, file));
    entry = sound;
    return sound;
  }
  return nullptr;
}

Sound::Sound(std::string path, AssetFile file) : m_path(std::move(path)), m_file(std::move(file)) {}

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

// Decodes small files immediately, so that short clips sound without delay. Larger files are loaded in the
// background and may start some frames later.
void Sound::PrepareToPlay()
{
  if (m_isReady || m_file.GetSize() > smallFile)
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
    const auto file = std::make_shared<std::string>(m_file.Read().value_or(""));
    SoundDecoder decoder(file);
    data->length = decoder.GetLength();
    if (data->length == 0)
      Log::Error("'" + m_path + "' is damaged or not a sound file");
    if (data->length > shortClip)
      data->file = file;
    else
      data->samples = decoder.ReadAll();
    m_data = std::move(data);
    m_isReady = true;
  });
}

}  // namespace engine
