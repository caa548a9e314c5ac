#pragma once

#include <atomic>
#include <memory>
#include <mutex>
#include <optional>
#include <shared_mutex>
#include <string>
#include <string_view>
#include <thread>
#include <unordered_map>

#include "engine/files/Disk.h"
#include "framework/Engine.h"

namespace vessa {

// Texts by key, in a file that grows by a record for each change. What Set has returned from is there after
// the program was killed, and after a power cut once it was flushed. Now and then another thread writes the
// file anew without what has been replaced, and the one before stays as PATH.old; a damaged one stays as
// PATH.bad, but keeps its name until then. Any thread may call.
class TextStore {
public:
  explicit TextStore(std::string path);
  TextStore(const TextStore&) = delete;

  std::optional<std::string> Get(const std::string& key) const;
  void Set(const std::string& key, std::string_view value);

  int Flush();  // what was set; 0, or the system's error

private:
  using Texts = std::unordered_map<std::string, std::string>;
  // Open while all that was set is in it.
  class Journal {
  public:
    using File = std::shared_ptr<const engine::Disk::OpenFile>;

    bool IsOpen() const { return m_file.load() != nullptr; }
    void Open(File file);
    void Add(std::string_view records);
    int Flush();

  private:
    std::atomic<File> m_file;
    std::atomic<bool> m_isFlushed = true;
  };

  void Load();
  void Append(std::string_view key, std::string_view value);
  bool IsRenewalDue() const;
  int Renew();
  std::string Pack() const;
  int WriteAnew(std::string records);
  int PutInPlace(const std::string& next);

  const std::string m_path;
  Journal m_journal;
  mutable std::shared_mutex m_mutex;
  Texts m_texts;
  std::size_t m_liveBytes = 0;  // what the texts take up in the file
  std::size_t m_fileBytes = 0;
  bool m_isDamaged = false;                // the file
  std::optional<std::string> m_meanwhile;  // what was set since the file is being written anew
  bool m_isRenewing = false;               // by the thread
  std::mutex m_renewal;                    // one at a time
  std::jthread m_writer;
};

}  // namespace vessa
