#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <shared_mutex>
#include <string>
#include <string_view>
#include <thread>
#include <unordered_map>

#include "framework/Engine.h"

namespace vessa {

// Texts by key, in a file that grows by a record for each change. What Set has returned from is there after
// the program was killed, and after a power cut once it was flushed. Now and then another thread writes the
// file anew without what has been replaced, and the one before stays as PATH.old; a damaged file is set aside
// as PATH.bad. Any thread may call.
class TextStore {
public:
  explicit TextStore(std::string path);

  std::optional<std::string> Get(const std::string& key) const;
  void Set(const std::string& key, std::string_view value);

  // Flushes what was set, and returns 0 or the system's error. Other threads may call it also after the store
  // has gone.
  std::function<int()> GetFlush() const;

private:
  using Texts = std::unordered_map<std::string, std::string>;
  class Log;  // the open file

  void Load();
  void Append(std::string_view key, std::string_view value);
  std::string Pack() const;
  void WriteAnew(std::string records);

  const std::string m_path;
  const std::shared_ptr<Log> m_log;
  mutable std::shared_mutex m_mutex;
  Texts m_texts;
  std::size_t m_liveBytes = 0;  // what the texts take up in the file
  std::size_t m_fileBytes = 0;
  std::optional<std::string> m_meanwhile;  // what was set since the file is being written anew
  std::jthread m_writer;
};

}  // namespace vessa
