#include "engine/files/Disk.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <filesystem>
#include <memory>

#include "engine/files/ByteSource.h"

namespace engine {

static int ErrorOf(int result)
{
  return result == 0 ? 0 : errno;
}

// Calls "move" until all bytes are read or written, or until that fails. "move" gets the numbers of bytes
// done and left, and returns the result of read() or write(). Returns the number of bytes done. If some are
// missing, errno is the reason, or 0 at the end of the file.
template <class Move>
static std::size_t MoveAll(std::size_t size, Move move)
{
  std::size_t done = 0;
  errno = 0;
  while (done < size) {
    const ssize_t moved = move(done, size - done);
    if (moved == 0 || (moved < 0 && errno != EINTR))
      break;
    done += std::max<ssize_t>(moved, 0);
  }
  return done;
}

Disk::OpenFile::OpenFile(const std::string& path, int flags)
    : m_file(open(path.c_str(), flags | O_CLOEXEC, 0644))
{
}

Disk::OpenFile::~OpenFile()
{
  if (m_file >= 0)
    close(m_file);
}

int Disk::OpenFile::Write(std::string_view bytes) const
{
  const std::size_t written = MoveAll(bytes.size(), [&](std::size_t done, std::size_t left) {
    return write(m_file, bytes.data() + done, left);
  });
  return written == bytes.size() ? 0 : errno ? errno : EIO;
}

int Disk::OpenFile::Flush() const
{
  return ErrorOf(fdatasync(m_file));
}

static constexpr mode_t lockRights = 0644;

// Returns the flags for opening a lock file, after trying to correct its permissions. A file of another user,
// or on a read-only disk, can only be opened for reading, which is enough to lock it on most file systems.
static int GetLockFlags(const std::string& path)
{
  const auto isClosed = [&] {
    return Disk::OpenFile(path, O_RDWR) < 0 && (errno == EACCES || errno == EROFS);
  };
  if (isClosed())
    chmod(path.c_str(), lockRights);
  return isClosed() ? O_RDONLY : O_RDWR | O_CREAT;
}

Disk::LockFile::LockFile(const std::string& path) : OpenFile(path, GetLockFlags(path))
{
  fchmod(*this, lockRights);  // makes the lock file readable for other users, whatever the umask is
}

std::string Disk::FolderOf(const std::string& path)
{
  return std::filesystem::path(path).parent_path();
}

int Disk::MakeFolder(const std::string& folder, std::string_view dataFolder)
{
  struct stat state;
  if (folder.empty())
    return 0;
  if (stat(folder.c_str(), &state) == 0) {
    if (S_ISDIR(state.st_mode))
      return 0;
    const bool isOurs = !dataFolder.empty() && folder.starts_with(dataFolder);
    if (const int error = isOurs ? SetAside(folder) : ENOTDIR)
      return error;
  }
  const std::string above = FolderOf(folder);
  if (const int error = MakeFolder(above, dataFolder))
    return error;
  const int error = ErrorOf(mkdir(folder.c_str(), 0755));
  return error && error != EEXIST ? error : FlushFolder(above);
}

int Disk::FlushFolder(const std::string& folder)
{
  const OpenFile opened(folder.empty() ? "." : folder, O_RDONLY | O_DIRECTORY);
  if (opened < 0)
    return errno;
  const int error = ErrorOf(fsync(opened));
  return error == EINVAL ? 0 : error;  // some file systems can't flush a folder
}

int Disk::Rename(const std::string& from, const std::string& to)
{
  const int error = ErrorOf(rename(from.c_str(), to.c_str()));
  return error ? error : FlushFolder(FolderOf(to));
}

int Disk::Replace(const std::string& path, std::string_view bytes)
{
  const std::string next = path + ".new";
  {
    const OpenFile file(next, O_WRONLY | O_CREAT | O_TRUNC);
    int error = file < 0 ? errno : file.Write(bytes);
    if (!error)
      error = file.Flush();
    if (error) {
      unlink(next.c_str());  // deletes the unfinished file, as the disk may be full
      return error;
    }
  }
  return Rename(next, path);
}

static std::string SetAsideName(const std::string& path, int number)
{
  return path + (number == 1 ? "" : "." + std::to_string(number)) + ".bad";
}

static bool HasName(const std::string& path)
{
  struct stat state;
  return lstat(path.c_str(), &state) == 0;
}

static int CountSetAside(const std::string& path)
{
  int count = 0;
  while (HasName(SetAsideName(path, count + 1)))
    ++count;
  return count;
}

static std::string FindSetAsideName(const std::string& path)
{
  return SetAsideName(path, CountSetAside(path) + 1);
}

std::string Disk::FindSetAside(const std::string& path)
{
  const int count = CountSetAside(path);
  return count > 0 ? SetAsideName(path, count) : "";
}

int Disk::SetAside(const std::string& path)
{
  return Rename(path, FindSetAsideName(path));
}

int Disk::SetAside(const std::string& path, const std::string& next)
{
  // Exchanges the names of both files, so that "next" becomes the name of the old file.
  const auto exchange = [&] {
    return renameat2(AT_FDCWD, next.c_str(), AT_FDCWD, path.c_str(), RENAME_EXCHANGE) == 0;
  };
  if (exchange()) {
    const int error = Rename(next, FindSetAsideName(path));
    if (error)
      exchange();  // undoes the exchange, since the caller deletes "next" after an error
    return error;
  }
  const int error = SetAside(path);  // for file systems that can't exchange two files
  return error ? error : Rename(next, path);
}

void Disk::DeleteSetAside(const std::string& path)
{
  int number = 1;
  while (unlink(SetAsideName(path, number).c_str()) == 0)
    ++number;
}

bool Disk::IsMissing(int error)
{
  return error == ENOENT || error == ENOTDIR || error == EISDIR;
}

ByteSource Disk::OpenParts(const std::string& path)
{
  const auto file = std::make_shared<OpenFile>(path, O_RDONLY);
  struct stat state;
  if (*file < 0 || fstat(*file, &state) != 0)
    return {};
  if (!S_ISREG(state.st_mode)) {
    errno = EISDIR;
    return {};
  }
  const std::size_t whole = state.st_size;
  return {whole, [file, whole](std::size_t place, std::size_t size, std::string& buffer) -> std::string_view {
            buffer.resize(std::min(size, whole - std::min(place, whole)));
            return {buffer.data(), MoveAll(buffer.size(), [&](std::size_t done, std::size_t left) {
                      return pread(*file, buffer.data() + done, left, off_t(place + done));
                    })};
          }};
}

int Disk::Read(const std::string& path, std::string& bytes)
{
  const ByteSource file = OpenParts(path);
  if (!file.read)
    return errno;
  const std::size_t size = file.read(0, file.size, bytes).size();
  const int error = size < file.size ? errno : 0;  // errno is 0 if the file was shortened while it was read
  bytes.resize(size);
  return error;
}

}  // namespace engine
