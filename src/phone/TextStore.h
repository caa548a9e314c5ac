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

// Stores texts by key in a file. Each change appends a record. Changes survive a crash of the program, and
// after Flush() also a power cut. From time to time a background thread rewrites the file without outdated
// records. The previous file stays as PATH.old, a damaged one as PATH.bad. Can be used on any thread.
class TextStore {
public:
  explicit TextStore(std::string path);
  TextStore(const TextStore&) = delete;

  std::optional<std::string> Get(const std::string& key) const;
  void Set(const std::string& key, std::string_view value);

  int Flush();  // writes all changes to the disk; returns 0 or the system's error

private:
  using Texts = std::unordered_map<std::string, std::string>;
  // The file that gets a record for each change. It is open only while it contains all texts that were set.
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
  std::size_t m_liveBytes = 0;  // size that the file would have without outdated records
  std::size_t m_fileBytes = 0;
  // true if the present file is damaged, so that it must be kept as PATH.bad when it is replaced
  bool m_isDamaged = false;
  // records of texts that are set while the file is being rewritten; nullopt at other times
  std::optional<std::string> m_meanwhile;
  bool m_isRenewing = false;  // whether m_writer is rewriting the file
  std::mutex m_renewal;       // held while the file is being rewritten
  std::jthread m_writer;
};

}  // namespace vessa
