#include "sdk/TextStore.h"

#include <fcntl.h>

#include <atomic>
#include <cstdint>
#include <cstdio>
#include <cstring>
#include <mutex>

#include "engine/Disk.h"
#include "engine/Log.h"
#include "framework/ParseHelper.h"

namespace vessa {

namespace {

// Before the key and the value of each record. A file begins with a record without a key, which holds the
// number of texts that were written at once.
struct Head {
  std::uint32_t keySize, valueSize;
  std::uint32_t check;
};

std::uint32_t MakeCheck(std::string_view key, std::string_view value)
{
  std::uint32_t check = 2166136261;
  for (const std::string_view bytes : {key, value}) {
    for (const unsigned char byte : bytes)
      check = (check ^ byte) * 16777619;
    check = (check ^ std::uint32_t(bytes.size())) * 16777619;
  }
  return check;
}

std::size_t SizeOfRecord(std::string_view key, std::string_view value)
{
  return sizeof(Head) + key.size() + value.size();
}

void AddRecord(std::string& bytes, std::string_view key, std::string_view value)
{
  const Head head{std::uint32_t(key.size()), std::uint32_t(value.size()), MakeCheck(key, value)};
  bytes.append(reinterpret_cast<const char*>(&head), sizeof(head)).append(key).append(value);
}

// Takes over every sound record. False: there is something else too, or less than there should be.
bool ReadRecords(std::string_view bytes, std::unordered_map<std::string, std::string>& texts)
{
  bool isSound = true;
  std::optional<std::int32_t> count;
  while (!bytes.empty()) {
    Head head;
    if (bytes.size() < sizeof(head))
      return false;
    std::memcpy(&head, bytes.data(), sizeof(head));
    bytes.remove_prefix(sizeof(head));
    if (bytes.size() < std::uint64_t(head.keySize) + head.valueSize)
      return false;
    const std::string_view key = bytes.substr(0, head.keySize);
    const std::string_view value = bytes.substr(head.keySize, head.valueSize);
    bytes.remove_prefix(key.size() + value.size());
    if (head.check != MakeCheck(key, value))
      isSound = false;
    else if (key.empty())
      count = ParseHelper::TryParseInt(value, 0);
    else
      texts.insert_or_assign(std::string(key), value);
  }
  return isSound && count && int(texts.size()) >= *count;
}

}  // namespace

class TextStore::Log {
public:
  using File = std::shared_ptr<const Disk::OpenFile>;

  bool IsOpen() const { return m_file.load() != nullptr; }
  void Open(File file) { m_file = *file >= 0 ? std::move(file) : File(); }
  // After a failure the file is written anew: nobody could read what follows half a record.
  void Add(std::string_view records)
  {
    const File file = m_file;
    if (const int error = file ? file->Write(records) : 0) {
      Complain(error);
      m_file = File();
    }
    m_isFlushed = false;
  }
  int Flush()
  {
    const File file = m_file;
    if (!file)
      return 0;
    const bool wasFlushed = m_isFlushed.exchange(true);
    if (wasFlushed)
      return 0;
    const int error = file->Flush();
    if (error)
      m_isFlushed = false;
    return error;
  }
  static void Complain(int error)
  {
    engine::Log::Error("Texts can't be stored: " + std::string(std::strerror(error)));
  }

private:
  std::atomic<File> m_file;
  std::atomic<bool> m_isFlushed = true;
};

TextStore::TextStore(std::string path) : m_path(std::move(path)), m_log(std::make_shared<Log>())
{
  Load();
}

std::function<int()> TextStore::GetFlush() const
{
  return [log = m_log] { return log->Flush(); };
}

std::optional<std::string> TextStore::Get(const std::string& key) const
{
  const std::shared_lock lock(m_mutex);
  const auto found = m_texts.find(key);
  return found == m_texts.end() ? std::nullopt : std::optional(found->second);
}

void TextStore::Set(const std::string& key, std::string_view value)
{
  if (key.empty())
    return;
  const std::unique_lock lock(m_mutex);
  const auto [text, isNew] = m_texts.try_emplace(key);
  if (!isNew && text->second == value)
    return;
  m_liveBytes += isNew ? SizeOfRecord(key, value) : value.size() - text->second.size();
  text->second = value;
  Append(key, value);
}

void TextStore::Load()
{
  std::string bytes;
  const int error = Disk::Read(m_path, bytes);
  const bool isSound = !error && ReadRecords(bytes, m_texts);
  if (!isSound) {
    // The file before this one has all that was known when this one began.
    Texts later = std::exchange(m_texts, {});
    std::string before;
    if (Disk::Read(m_path + ".old", before) == 0)
      ReadRecords(before, m_texts);
    for (auto& [key, value] : later)
      m_texts.insert_or_assign(key, std::move(value));
  }
  for (const auto& [key, value] : m_texts)
    m_liveBytes += SizeOfRecord(key, value);
  m_fileBytes = bytes.size();
  if (isSound)
    return m_log->Open(std::make_shared<Disk::OpenFile>(m_path, O_WRONLY | O_APPEND));
  if (!Disk::IsMissing(error)) {
    engine::Log::Error(m_path + " is damaged, and is set aside as " + m_path + ".bad");
    Disk::SetAside(m_path);
  }
  m_meanwhile.emplace();
  WriteAnew(Pack());
}

void TextStore::Append(std::string_view key, std::string_view value)
{
  constexpr std::size_t tolerated = 1 << 20;
  std::string record;
  AddRecord(record, key, value);
  m_log->Add(record);
  m_fileBytes += record.size();
  if (m_meanwhile) {
    *m_meanwhile += record;
  } else if (!m_log->IsOpen() || m_fileBytes > 3 * m_liveBytes + tolerated) {
    m_meanwhile.emplace();
    m_writer = std::jthread([this, records = Pack()]() mutable { WriteAnew(std::move(records)); });
  }
}

std::string TextStore::Pack() const
{
  std::string records;
  records.reserve(m_liveBytes + 64);
  AddRecord(records, "", std::to_string(m_texts.size()));
  for (const auto& [key, value] : m_texts)
    AddRecord(records, key, value);
  return records;
}

// The new file takes the place of the old one when all that was set meanwhile is in it, and flushed.
void TextStore::WriteAnew(std::string records)
{
  const std::string next = m_path + ".next";
  const auto file = std::make_shared<const Disk::OpenFile>(next, O_WRONLY | O_CREAT | O_TRUNC);
  std::size_t size = 0;
  int error = *file < 0 ? errno : 0;
  while (!error && !records.empty()) {
    size += records.size();
    error = file->Write(records);
    if (!error)
      error = file->Flush();
    const std::unique_lock lock(m_mutex);
    records = std::exchange(*m_meanwhile, {});
    if (error || !records.empty())
      continue;
    std::rename(m_path.c_str(), (m_path + ".old").c_str());
    if (std::rename(next.c_str(), m_path.c_str()) != 0)
      error = errno;
    else
      m_log->Open(file);
    m_fileBytes = size;
  }
  if (!error)
    error = Disk::FlushFolder(Disk::FolderOf(m_path));
  if (error)
    Log::Complain(error);
  const std::unique_lock lock(m_mutex);
  m_meanwhile.reset();
}

}  // namespace vessa
