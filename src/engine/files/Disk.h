#pragma once

#include <string>
#include <string_view>

namespace engine {
struct ByteSource;
}

// File operations whose results survive a power cut, for FileWriter and for code that doesn't write through
// Files. Functions that return an int return 0 or the system's error number (errno).
namespace engine::Disk {

// A file that is open as long as this object exists.
class OpenFile {
public:
  OpenFile(const std::string& path, int flags);  // flags: as for open(), such as O_RDONLY
  ~OpenFile();
  OpenFile(const OpenFile&) = delete;
  // File descriptor; negative if the file couldn't be opened, errno is the reason.
  operator int() const { return m_file; }

  int Write(std::string_view bytes) const;  // a power cut can lose these bytes until Flush() has returned
  int Flush() const;

private:
  int m_file;
};

// An empty file that programs lock, also programs of different users. If it can't be opened it must not be
// replaced, since another program may have locked it. Its permissions are corrected, as a copy from a backup
// can have any.
class LockFile : public OpenFile {
public:
  explicit LockFile(const std::string& path);
};

// Creates the folder and its parents. If there is a file in place of a folder, it is renamed by SetAside() if
// it lies in the data folder, else this is an error.
int MakeFolder(const std::string& folder, std::string_view dataFolder = {});
int FlushFolder(const std::string& folder);
int Rename(const std::string& from, const std::string& to);  // both paths must be in the same folder
// Replaces the content of a file. If this is interrupted, the file has either the old content or the new one.
int Replace(const std::string& path, std::string_view bytes);
// Renames a damaged or unreadable file to PATH.bad, or to PATH.2.bad and so on if that name is taken, so that
// the file is never overwritten.
int SetAside(const std::string& path);
// Like SetAside(path), but also renames the file "next" to the path. Both happen at the same moment if the
// file system can exchange two files.
int SetAside(const std::string& path, const std::string& next);
void DeleteSetAside(const std::string& path);

// Returns the newest of the files that SetAside() has renamed from this path, or "" if there is none.
std::string FindSetAside(const std::string& path);

int Read(const std::string& path, std::string& bytes);
// Returns true if the error means that there is no such file. Other errors mean that it can't be read.
bool IsMissing(int error);
// Opens a file to read parts of it. The function "read" is null if the file can't be opened.
ByteSource OpenParts(const std::string& path);

std::string FolderOf(const std::string& path);

}  // namespace engine::Disk
