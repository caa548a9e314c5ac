#pragma once

#include <atomic>
#include <memory>
#include <mutex>
#include <string>

#include "engine/files/AssetFile.h"

namespace engine {

struct SoundData;

// A sound file below assets/, named by its path without extension. Get() doesn't open the file. Short clips
// are decoded when they are first needed, long ones while they play.
class Sound : public std::enable_shared_from_this<Sound> {
public:
  static std::shared_ptr<Sound> Get(const std::string& path);  // null if there is no such file
  ~Sound();
  Sound(const Sound&) = delete;

  const std::string& GetPath() const { return m_path; }
  std::string GetName() const;                                     // the last part of the path
  const Bundle* GetBundle() const { return m_file.bundle.get(); }  // null if the sound ships with the game
  void Prepare();                                                  // loads the sound in the background
  float GetLength();  // length in seconds; 0 if the file is damaged

private:
  friend class SoundTrack;
  Sound(std::string path, AssetFile file);
  void PrepareToPlay();
  void Load();

  const std::string m_path;
  const AssetFile m_file;
  std::once_flag m_isLoaded;
  std::unique_ptr<const SoundData> m_data;
  std::atomic<bool> m_isReady = false;
};

}  // namespace engine
