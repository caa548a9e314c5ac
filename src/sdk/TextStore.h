#pragma once

#include <cstdio>
#include <memory>
#include <optional>
#include <shared_mutex>
#include <string>
#include <string_view>
#include <unordered_map>

#include "framework/Engine.h"

namespace vessa {

// Texts by key, in a file that grows by a record for each change. What Set has returned from is there after
// the program was killed. Now and then the file is written anew without what has been replaced, and the one
// before stays as PATH.old; a damaged file is set aside as PATH.bad. Any thread may call.
class TextStore {
public:
  explicit TextStore(std::string path);

  std::optional<std::string> Get(const std::string& key) const;
  void Set(const std::string& key, std::string_view value);

private:
  using Texts = std::unordered_map<std::string, std::string>;

  void Load();
  void Append(std::string_view key, std::string_view value);
  void WriteAnew();
  bool Write(std::string_view records);

  const std::string m_path;
  mutable std::shared_mutex m_mutex;
  Texts m_texts;
  std::size_t m_liveBytes = 0;  // what the texts take up in the file
  std::size_t m_fileBytes = 0;
  std::unique_ptr<std::FILE, int (*)(std::FILE*)> m_file{nullptr, &std::fclose};
};

}  // namespace vessa
