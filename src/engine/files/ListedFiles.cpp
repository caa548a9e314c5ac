#include "engine/files/ListedFiles.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <filesystem>

#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/Disk.h"
#include "engine/files/FileWriter.h"
#include "engine/net/HttpRequest.h"

namespace engine {

namespace fs = std::filesystem;

REFLECT(ListedFile, path, previous, md5, ending)

static std::string Beside(const ListedFile& file)
{
  return file.path + file.ending;
}

// Returns the ending for the new temporary file. The file with the present ending is needed until a new list
// is on the disk.
static const char* OtherEnding(const std::string& ending)
{
  return ending == ".tmp" ? ".2.tmp" : ".tmp";
}

static int FlushFolders(const std::vector<ListedFile>& files)
{
  std::set<std::string> folders;
  for (const ListedFile& file : files)
    folders.insert(Disk::FolderOf(file.path));
  for (const std::string& folder : folders) {
    if (const int error = Disk::FlushFolder(folder); error && !Disk::IsMissing(error))
      return error;
  }
  return 0;
}

const ListedFile* ListedFiles::Find(const std::string& path) const
{
  const auto found = std::ranges::find(m_files, path, &ListedFile::path);
  return found == m_files.end() ? nullptr : &*found;
}

int ListedFiles::Write(const FileRequests& requests)
{
  const bool isAlone = requests.size() == 1 && !Waits(requests.front().path);
  std::vector<ListedFile> files;
  int error = 0;
  for (std::size_t i = 0; i < requests.size() && !error; ++i) {
    const std::string &path = requests[i].path, &bytes = *requests[i].content->Get();
    const ListedFile* const listed = Find(path);
    files.push_back({path, requests[i].previous, isAlone ? "" : Md5::Hex(bytes),
                     OtherEnding(listed ? listed->ending : "")});
    error = WriteBeside(path, files.back().ending, bytes);
  }
  if (!error)
    error = isAlone ? PutInPlace(files.front()) : WriteList(files);
  if (error) {
    for (const ListedFile& file : files)
      unlink(Beside(file).c_str());
    return error;
  }
  if (isAlone)
    return FlushFolders(files);
  // The list is on the disk. From now on the files will get into place, if necessary in the next run.
  if (const int unsafe = Disk::FlushFolder(Disk::FolderOf(m_list)))
    return unsafe;
  for (const ListedFile& file : files)
    unlink((file.path + OtherEnding(file.ending)).c_str());
  return PutInPlace(files);
}

int ListedFiles::WriteBeside(const std::string& path, const std::string& ending,
                             const std::string& bytes) const
{
  if (const int error = Disk::MakeFolder(Disk::FolderOf(path), Disk::FolderOf(m_list) + "/"))
    return error;
  const Disk::OpenFile file(path + ending, O_WRONLY | O_CREAT | O_TRUNC);
  if (file < 0)
    return errno;
  if (const int fault = Fault(Files::Step::Write, path))
    return fault;
  if (const int error = file.Write(bytes))
    return error;
  if (const int fault = Fault(Files::Step::Flush, path))
    return fault;
  return file.Flush();
}

// Writes a new list: these files, and all others that aren't in place yet.
int ListedFiles::WriteList(const std::vector<ListedFile>& next)
{
  std::vector<ListedFile> files = next;
  std::ranges::copy_if(m_files, std::back_inserter(files), [&](const ListedFile& old) {
    return std::ranges::find(next, old.path, &ListedFile::path) == next.end();
  });
  std::vector<ListedFile> stored = files;
  for (ListedFile& file : stored)
    file.path = UrlEncode(fs::path(file.path).lexically_relative(Disk::FolderOf(m_list)).string());
  int error = FlushFolders(next);
  if (!error)
    error = WriteBeside(m_list, ".tmp", ToJson(stored));
  if (!error)
    error = Fault(Files::Step::Replace, m_list);
  if (!error && rename((m_list + ".tmp").c_str(), m_list.c_str()) != 0)
    error = errno;
  if (!error)
    m_files = std::move(files);
  return error;
}

int ListedFiles::PutInPlace(const std::vector<ListedFile>& files)
{
  int error = 0;
  for (const ListedFile& file : files) {
    const int ofThis = PutInPlace(file);
    error = error ? error : ofThis;
  }
  // An entry may leave the list only when the new file is certainly on the disk. If a file from an earlier
  // call lies in a folder that can't be flushed, the whole list is kept. That is no error of this call,
  // because its own files are safe.
  const int unsafe = FlushFolders(files);
  if (unsafe || (m_files.size() > files.size() && FlushFolders(m_files) != 0))
    return error ? error : unsafe;
  std::erase_if(m_files, [](const ListedFile& file) {
    std::error_code unknown;
    // If the temporary file is gone, it was moved into place or deleted, and the entry is no longer needed.
    return fs::status(Beside(file), unknown).type() == fs::file_type::not_found;
  });
  if (m_files.empty())
    unlink(m_list.c_str());
  return error;
}

static bool StaysBeside(Files::Previous previous)
{
  return previous == Files::Previous::Keep || previous == Files::Previous::Spare;
}

int ListedFiles::PutInPlace(const ListedFile& file)
{
  const std::string &path = file.path, next = Beside(file), old = path + ".old";
  if (const int fault = Fault(Files::Step::Replace, path))
    return fault;
  std::error_code unknown;
  fs::file_type present = fs::status(path, unknown).type();
  const bool isProtected = TakeProtected(path);
  if (present != fs::file_type::not_found && (present != fs::file_type::regular || isProtected)) {
    if (const int error = Disk::SetAside(path))
      return error;
    present = fs::file_type::not_found;
  }
  if (StaysBeside(file.previous) && TakeProtected(old))
    Disk::SetAside(old);
  if (StaysBeside(file.previous) && present != fs::file_type::not_found) {
    if (renameat2(AT_FDCWD, next.c_str(), AT_FDCWD, path.c_str(), RENAME_EXCHANGE) == 0) {
      if (Fault(Files::Step::KeepPrevious, path) || rename(next.c_str(), old.c_str()) != 0)
        // Since the exchange, this temporary file holds the old version. If it stayed, it would look like new
        // content that isn't in place yet.
        unlink(next.c_str());
      return 0;
    }
    // For file systems that can't exchange two files. For a moment only the old version exists, as PATH.old.
    rename(path.c_str(), old.c_str());
  }
  return rename(next.c_str(), path.c_str()) == 0 ? 0 : errno;
}

bool ListedFiles::IsThere() const
{
  std::error_code error;
  return fs::exists(m_list, error);
}

int ListedFiles::Read()
{
  std::string bytes;
  if (const int error = Disk::Read(m_list, bytes))
    return error;
  if (!FromJson(bytes, m_files))
    Log::Error("The list of unfinished saves, '" + m_list + "', is damaged");
  for (ListedFile& file : m_files)
    file.path = fs::path(m_list).replace_filename(UrlDecode(file.path)).lexically_normal();
  // The data folder can come from another person. Its list must not move files outside of the folder.
  std::erase_if(m_files, [&](const ListedFile& file) {
    return !IsInside(file.path, Disk::FolderOf(m_list)) || (file.ending != ".tmp" && file.ending != ".2.tmp");
  });
  int error = 0;
  std::erase_if(m_files, [&](const ListedFile& file) {
    const int ofThis = Disk::Read(Beside(file), bytes);
    const bool isUnreadable = ofThis && !Disk::IsMissing(ofThis);
    error = isUnreadable ? ofThis : error;
    return !isUnreadable && (ofThis || file.md5 != Md5::Hex(bytes));
  });
  return error;
}

FileRequests ListedFiles::Finish()
{
  const int unreadable = Read(), error = unreadable ? unreadable : PutInPlace(m_files);
  if (error)
    Log::Error("The last run's unfinished saves can't be completed: " + std::string(std::strerror(error)));
  FileRequests left;
  for (std::size_t i = 0; i < m_files.size() && !unreadable; ++i) {
    std::string bytes;
    if (Disk::Read(Beside(m_files[i]), bytes) == 0)
      left.push_back({FileRequest::Kind::Save, m_files[i].path,
                      std::make_shared<FileContent>(std::move(bytes)), m_files[i].previous});
  }
  return left;
}

// Deletes the copies first, so that an interrupted deletion can't bring the file back from a copy.
int ListedFiles::Delete(const std::string& path) const
{
  for (const char* const ending : {".old", ".tmp", ".2.tmp", ""}) {
    if (const int fault = Fault(Files::Step::Delete, path + ending))
      return fault;
    if (*ending == 0)
      Disk::DeleteSetAside(path);
    if (unlink((path + ending).c_str()) != 0 && errno != ENOENT)
      return errno;
  }
  return 0;
}

int ListedFiles::DeleteFolder(const std::string& path) const
{
  if (const int fault = Fault(Files::Step::Delete, path))
    return fault;
  std::error_code error;
  fs::remove_all(path, error);
  return error.value();
}

void ListedFiles::Protect(const std::string& path, bool isUnreadable)
{
  const std::lock_guard lock(m_mutex);
  if (isUnreadable)
    m_protected.insert(path);
  else
    m_protected.erase(path);
}

bool ListedFiles::TakeProtected(const std::string& path)
{
  const std::lock_guard lock(m_mutex);
  return m_protected.erase(path) > 0;
}

int ListedFiles::Fault(Files::Step step, const std::string& path) const
{
  const auto hooks = m_hooks.load();
  return hooks->fault ? hooks->fault(step, path) : 0;
}

}  // namespace engine
