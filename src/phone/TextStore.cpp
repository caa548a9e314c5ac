#include "phone/TextStore.h"

#include <fcntl.h>
#include <unistd.h>

#include <atomic>
#include <cstdint>
#include <cstdio>
#include <cstring>
#include <mutex>

#include "engine/base/Log.h"
#include "engine/files/Disk.h"
#include "engine/files/Files.h"
#include "framework/tools/ParseHelper.h"

namespace vessa {

namespace {

// Precedes the key and the value of each record. The first record of a file has no key; its value is the
// number of texts with which the file was started.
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

// Reads all valid records. Returns false if there is invalid data or if texts are missing.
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

static void Complain(int error)
{
  Log::Error("The phone's stored values can't be written: " + std::string(std::strerror(error)));
}

void TextStore::Journal::Open(File file)
{
  m_file = *file >= 0 ? std::move(file) : File();
}

// Appends records to the file. If that fails, closes the file, so that Renew() replaces it: the file may end
// with an incomplete record, and records behind that one couldn't be read. Does nothing if no file is open.
void TextStore::Journal::Add(std::string_view records)
{
  const File file = m_file;
  if (const int error = file ? file->Write(records) : 0) {
    Complain(error);
    m_file = File();
  }
  m_isFlushed = false;
}

int TextStore::Journal::Flush()
{
  const File file = m_file;
  if (!file)
    return EIO;
  const bool wasFlushed = m_isFlushed.exchange(true);
  const int error = wasFlushed ? 0 : file->Flush();
  if (error)
    m_isFlushed = false;
  return error;
}

TextStore::TextStore(std::string path) : m_path(std::move(path))
{
  Load();
}

int TextStore::Flush()
{
  const int error = m_journal.IsOpen() ? 0 : Renew();
  return error ? error : m_journal.Flush();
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
  std::string bytes, before;
  const Files::Found found = Files::Read(m_path, bytes);
  const bool isSound = found == Files::Found::There && ReadRecords(bytes, m_texts);
  if (!isSound) {
    // The previous file (PATH.old) has all texts from before the present file was started. Newer texts
    // replace them.
    Texts later = std::exchange(m_texts, {});
    Files::Found foundBefore = Files::Read(m_path + ".old", before);
    // Earlier versions of the game renamed a damaged file before they wrote a new one.
    if (const std::string last = Disk::FindSetAside(m_path);
        found == Files::Found::Missing && foundBefore == Files::Found::Missing && !last.empty())
      foundBefore = Files::Read(last, before);
    if (found == Files::Found::Unreadable || foundBefore == Files::Found::Unreadable)
      Files::TellUnreadable(m_path);
    ReadRecords(before, m_texts);
    for (auto& [key, value] : later)
      m_texts.insert_or_assign(key, std::move(value));
  }
  for (const auto& [key, value] : m_texts)
    m_liveBytes += SizeOfRecord(key, value);
  m_fileBytes = bytes.size();
  if (isSound)
    return m_journal.Open(std::make_shared<Disk::OpenFile>(m_path, O_WRONLY | O_APPEND));
  m_isDamaged = found != Files::Found::Missing;
  if (m_isDamaged)
    Log::Error(m_path + " is damaged, and is replaced");
  Renew();
}

bool TextStore::IsRenewalDue() const
{
  constexpr std::size_t tolerated = 1 << 20;
  return !m_journal.IsOpen() || m_fileBytes > 3 * m_liveBytes + tolerated;
}

void TextStore::Append(std::string_view key, std::string_view value)
{
  std::string record;
  AddRecord(record, key, value);
  m_journal.Add(record);
  m_fileBytes += record.size();
  if (m_meanwhile)
    *m_meanwhile += record;
  if (!m_isRenewing && IsRenewalDue()) {
    m_isRenewing = true;
    m_writer = std::jthread([this] {
      Renew();
      const std::unique_lock lock(m_mutex);
      m_isRenewing = false;
    });
  }
}

// Rewrites the file without outdated records, if that is due. Returns 0 or the system's error.
int TextStore::Renew()
{
  const std::lock_guard alone(m_renewal);
  std::unique_lock lock(m_mutex);
  if (!IsRenewalDue())
    return 0;  // another thread has already rewritten the file
  m_meanwhile.emplace();
  std::string records = Pack();
  lock.unlock();
  const int error = WriteAnew(std::move(records));
  if (error)
    Complain(error);
  lock.lock();
  m_meanwhile.reset();
  return error;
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

// Writes a new file, including texts that are set in the meantime, and flushes it. Then replaces the old
// file.
int TextStore::WriteAnew(std::string records)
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
    error = PutInPlace(next);
    if (!error)
      m_journal.Open(file);
    m_fileBytes = size;
  }
  if (error)
    unlink(next.c_str());  // frees the space, since the disk may be full
  return error ? error : Disk::FlushFolder(Disk::FolderOf(m_path));
}

int TextStore::PutInPlace(const std::string& next)
{
  if (m_isDamaged) {
    const int error = Disk::SetAside(m_path, next);
    m_isDamaged = error != 0;
    return error;
  }
  std::rename(m_path.c_str(), (m_path + ".old").c_str());
  return std::rename(next.c_str(), m_path.c_str()) == 0 ? 0 : errno;
}

}  // namespace vessa
