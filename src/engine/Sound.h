#pragma once

#include <memory>
#include <string>

namespace engine {

// A clip below assets/, by its path without an extension. Making one opens no file: short clips are decoded
// when they are first played, or before by Prepare; long ones while they play.
class Sound {
public:
  struct Samples;

  static std::shared_ptr<Sound> Get(const std::string& path);  // null: there is no such file
  ~Sound();
  Sound(const Sound&) = delete;

  const std::string& GetPath() const { return m_path; }
  std::string GetName() const;  // the last part of the path
  void Prepare();               // in the background
  float GetLength();            // in seconds

private:
  friend class Voice;
  explicit Sound(std::string path);

  std::string m_path;
  std::shared_ptr<const Samples> m_samples;
};

}  // namespace engine
