#include "engine/ListedFiles.h"

#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <set>

#include "engine/Codec.h"
#include "engine/Disk.h"
#include "engine/HttpRequest.h"
#include "engine/Json.h"
#include "engine/Log.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

struct StoredFile {
  std::string path;  // as in an address, since it can be no text
  Files::Previous previous{};
  std::string md5;
  std::string ending = ".tmp";
};
REFLECT(StoredFile, path, previous, md5, ending)

}  // namespace

bool ListedFiles::IsThere() const
{
  std::error_code error;
  return fs::exists(m_list, error);
}

int ListedFiles::Read()
{
  m_files.clear();
  std::string bytes;
  if (const int error = Disk::Read(m_list, bytes))
    return error;
  std::vector<StoredFile> stored;
  if (!FromJson(bytes, stored))
    Log::Error("'" + m_list + "' is damaged");
  for (const StoredFile& file : stored) {
    const std::string path = fs::path(m_list).replace_filename(UrlDecode(file.path)).lexically_normal();
    const int error = Disk::Read(path + file.ending, bytes);
    if (error && !Disk::IsMissing(error))
      return error;
    if (!error && (file.md5.empty() || file.md5 == Md5::Hex(bytes)))
      m_files.push_back({path, file.previous, Md5::Hex(bytes), file.ending});
  }
  return 0;
}

const ListedFile* ListedFiles::Find(const std::string& path) const
{
  const auto found = std::ranges::find_if(
      m_files, [&](const ListedFile& file) { return file.path == path && !file.isInPlace; });
  return found == m_files.end() ? nullptr : &*found;
}

std::string ListedFiles::Beside(const std::string& path) const
{
  const ListedFile* const file = Find(path);
  return path + (file ? file->ending : ".tmp");
}

std::string ListedFiles::NextBeside(const std::string& path) const
{
  const ListedFile* const file = Find(path);
  return path + (file && file->ending == ".tmp" ? ".2.tmp" : ".tmp");
}

std::vector<ListedFile> ListedFiles::With(std::vector<ListedFile> files) const
{
  for (const ListedFile& old : m_files) {
    if (std::ranges::find(files, old.path, &ListedFile::path) == files.end())
      files.push_back(old);
  }
  return files;
}

std::string ListedFiles::ToText(const std::vector<ListedFile>& files) const
{
  std::vector<StoredFile> stored;
  for (const ListedFile& file : files) {
    const std::string path = fs::path(file.path).lexically_relative(Disk::FolderOf(m_list));
    if (!file.isInPlace)
      stored.push_back({UrlEncode(path), file.previous, file.md5, file.ending});
  }
  return ToJson(stored);
}

void ListedFiles::Take(std::vector<ListedFile> files)
{
  std::vector<std::string> outdated;
  for (const ListedFile& old : m_files) {
    const auto next = std::ranges::find(files, old.path, &ListedFile::path);
    if (!old.isInPlace && next->ending != old.ending)
      outdated.push_back(old.path + old.ending);
  }
  m_files = std::move(files);
  for (const std::string& path : outdated)
    unlink(path.c_str());
}

void ListedFiles::NoteInPlace(const std::string& path)
{
  for (ListedFile& file : m_files)
    file.isInPlace |= file.path == path;
}

int ListedFiles::Finish()
{
  std::set<std::string> folders;
  for (const ListedFile& file : m_files) {
    if (file.isInPlace)
      folders.insert(Disk::FolderOf(file.path));
  }
  for (const std::string& folder : folders) {
    if (const int error = Disk::FlushFolder(folder); error && !Disk::IsMissing(error))
      return error;
  }
  std::erase_if(m_files, [](const ListedFile& file) {
    const bool isDeleted = access((file.path + file.ending).c_str(), F_OK) != 0 && errno == ENOENT;
    return file.isInPlace || isDeleted;
  });
  if (m_files.empty())
    unlink(m_list.c_str());
  return 0;
}

}  // namespace engine
