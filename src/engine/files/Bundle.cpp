#include "engine/files/Bundle.h"

#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/ZipEntry.h"

namespace engine {

static constexpr char nameFile[] = "name";
// Size limit in bytes; enough for an atlas of 4096 x 4096 pixels.
static constexpr std::size_t largestFile = 80'000'000;
// Size limit in bytes; parsed XML and JSON need many times as much memory.
static constexpr std::size_t largestText = 5'000'000;

Bundle::Bundle(ByteSource archive, std::string path) : m_archive(std::move(archive)), m_path(std::move(path))
{
  for (ZipEntry& entry : ReadZipDirectory(m_archive)) {
    std::string name = entry.name;
    m_files.try_emplace(std::move(name), std::move(entry));
  }
  if (Has(nameFile))
    m_name = ReadBytes(nameFile).value_or("");
}

Bundle::~Bundle() = default;

std::shared_ptr<const Bundle> Bundle::Open(const std::string& path)
{
  return Open(path, Files::Open(path));
}

std::shared_ptr<const Bundle> Bundle::Open(const std::string& path, ByteSource archive)
{
  if (!archive.read) {
    Log::Error("There is no bundle '" + path + "'");
    return nullptr;
  }
  std::shared_ptr<const Bundle> bundle(new Bundle(std::move(archive), path));
  if (!bundle->m_files.empty())
    return bundle;
  Log::Error("'" + path + "' is damaged or not a bundle, and is deleted");
  Files::Delete(path);
  return nullptr;
}

std::shared_ptr<const Bundle> Bundle::Read(std::string archive)
{
  std::shared_ptr<const Bundle> bundle(new Bundle(ByteSource::InMemory(std::move(archive)), ""));
  if (!bundle->m_files.empty())
    return bundle;
  Log::Error("A bundle in memory is damaged");
  return nullptr;
}

std::vector<std::string> Bundle::ListFiles() const
{
  std::vector<std::string> names;
  for (const auto& [name, entry] : m_files)
    names.push_back(name);
  return names;
}

bool Bundle::Has(std::string_view file) const
{
  return m_files.contains(file);
}

std::size_t Bundle::GetSize(std::string_view file) const
{
  const auto found = m_files.find(file);
  return found == m_files.end() ? 0 : found->second.size;
}

std::string Bundle::ReadStart(std::string_view file, std::size_t size) const
{
  const auto found = m_files.find(file);
  return found == m_files.end() ? "" : UnpackStart(m_archive, found->second, size);
}

std::optional<std::string> Bundle::ReadBytes(std::string_view file) const
{
  const auto found = m_files.find(file);
  if (found == m_files.end())
    return {};
  const bool isText = file.ends_with(".xml") || file.ends_with(".json") || file == nameFile;
  Decoded decoded = Unpack(m_archive, found->second, isText ? largestText : largestFile);
  if (decoded)
    return std::move(decoded.bytes);
  Log::Error("'" + std::string(file) + "' in the bundle '" + (m_name.empty() ? m_path : m_name) +
             "' can't be read: " + decoded.error);
  // Deletes the damaged archive. If it can't be opened now, it may still be undamaged, and is kept.
  if (!m_path.empty() && Files::Open(m_path).read)
    Files::Delete(m_path);
  return {};
}

}  // namespace engine
