#pragma once

#include <string>
#include <string_view>

namespace engine {
struct ByteSource;
}

// The steps that make a file last, for everybody who writes some by himself. They return 0 or the system's
// error; what a step has done is there after a power cut.
namespace engine::Disk {

class OpenFile {
public:
  OpenFile(const std::string& path, int flags);  // as the system's open takes them
  ~OpenFile();
  OpenFile(const OpenFile&) = delete;
  operator int() const { return m_file; }  // negative: it can't be opened, and errno tells why

  int Write(std::string_view bytes) const;  // a power cut can take them until they are flushed
  int Flush() const;

private:
  int m_file;
};

// An empty file for programs to lock, also of several users. Who can't open it must not replace it, as it may
// be locked. Its rights never keep its owner out: a copy from a backup may have any.
class LockFile : public OpenFile {
public:
  explicit LockFile(const std::string& path);
};

// With those above it. A file in the place of one is set aside where it lies in the given data folder.
int MakeFolder(const std::string& folder, std::string_view dataFolder = {});
int FlushFolder(const std::string& folder);
int Rename(const std::string& from, const std::string& to);  // within their folder
// The file is the old one or the new one, whatever happens.
int Replace(const std::string& path, std::string_view bytes);
// As PATH.bad, or PATH.2.bad and so on: what can't be read, or is no file at all, is never written over.
int SetAside(const std::string& path);
int SetAside(const std::string& path, const std::string& next);  // which takes its place at the same moment
void DeleteSetAside(const std::string& path);

// Of PATH, the newest that was set aside; empty: there is none.
std::string FindSetAside(const std::string& path);

int Read(const std::string& path, std::string& bytes);
bool IsMissing(int error);                      // there is no such file; any other error: it can't be read
ByteSource OpenParts(const std::string& path);  // without a function: there is none that can be read

std::string FolderOf(const std::string& path);

}  // namespace engine::Disk
