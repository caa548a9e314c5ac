#include "sdk/TextStore.h"

#include <cstdint>
#include <cstring>
#include <mutex>

#include "engine/Files.h"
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

TextStore::TextStore(std::string path) : m_path(std::move(path))
{
  Load();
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
  const bool isThere = Files::Read(m_path, bytes);
  const bool isSound = ReadRecords(bytes, m_texts);
  if (!isSound) {
    // The file before this one has all that was known when this one began.
    Texts later = std::exchange(m_texts, {});
    std::string before;
    if (Files::Read(m_path + ".old", before))
      ReadRecords(before, m_texts);
    for (auto& [key, value] : later)
      m_texts.insert_or_assign(key, std::move(value));
  }
  for (const auto& [key, value] : m_texts)
    m_liveBytes += SizeOfRecord(key, value);
  if (isSound) {
    m_file.reset(std::fopen(m_path.c_str(), "ab"));
    m_fileBytes = bytes.size();
  } else if (isThere) {
    Log::Error(m_path + " is damaged, and is set aside as " + m_path + ".bad");
    std::rename(m_path.c_str(), (m_path + ".bad").c_str());
    WriteAnew();
  }
}

void TextStore::Append(std::string_view key, std::string_view value)
{
  constexpr std::size_t tolerated = 1 << 20;
  if (!m_file || m_fileBytes > 3 * m_liveBytes + tolerated)
    return WriteAnew();
  std::string record;
  AddRecord(record, key, value);
  Write(record);
}

void TextStore::WriteAnew()
{
  std::string records;
  records.reserve(m_liveBytes + 64);
  AddRecord(records, "", std::to_string(m_texts.size()));
  for (const auto& [key, value] : m_texts)
    AddRecord(records, key, value);

  const std::string next = m_path + ".next";
  m_file.reset(std::fopen(next.c_str(), "wb"));
  m_fileBytes = 0;
  if (!Write(records))
    return;
  std::rename(m_path.c_str(), (m_path + ".old").c_str());
  if (std::rename(next.c_str(), m_path.c_str()) != 0)
    m_file = nullptr;
}

// After a failure the file is written anew with the next text: nobody could read what follows half a record.
bool TextStore::Write(std::string_view records)
{
  const bool isWritten = m_file &&
                         std::fwrite(records.data(), 1, records.size(), m_file.get()) == records.size() &&
                         std::fflush(m_file.get()) == 0;
  m_fileBytes += records.size();
  if (!isWritten) {
    Log::Error("Texts can't be stored: " + std::string(std::strerror(errno)));
    m_file = nullptr;
  }
  return isWritten;
}

}  // namespace vessa
