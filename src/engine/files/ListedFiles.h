#pragma once

#include <atomic>
#include <memory>
#include <mutex>
#include <set>
#include <string>
#include <vector>

#include "engine/files/FileRequest.h"

namespace engine {

using FileHooks = std::atomic<std::shared_ptr<const Files::Hooks>>;

struct ListedFile {
  std::string path;  // absolute; in the list as an address from its folder, which may have moved
  Files::Previous previous{};
  std::string md5;              // tells it from what a later save has left half-written
  std::string ending = ".tmp";  // of its bytes beside its place
};

// Puts files into their places. Several change in the moment in which a list of them is there: they are
// written beside their places by then, and are put into them, if need be by the next run. What fails stays
// listed until it has worked. These return 0 or the system's error. For the writing thread.
class ListedFiles {
public:
  ListedFiles(std::string list, const FileHooks& hooks) : m_list(std::move(list)), m_hooks(hooks) {}

  int Write(const FileRequests& requests);                                     // all of them, or none
  bool Waits(const std::string& path) const { return Find(path) != nullptr; }  // is listed

  bool IsThere() const;   // the last run has left a list
  FileRequests Finish();  // puts its files into place; the answer are those that still wait

  int Delete(const std::string& path) const;  // with its copies; any thread may call
  int DeleteFolder(const std::string& path) const;

  // A file that can't be read is set aside by the next one. Any thread may call.
  void Protect(const std::string& path, bool isUnreadable);

private:
  const ListedFile* Find(const std::string& path) const;
  int Read();
  int WriteBeside(const std::string& path, const std::string& ending, const std::string& bytes) const;
  int WriteList(const std::vector<ListedFile>& next);
  int PutInPlace(const std::vector<ListedFile>& files);
  int PutInPlace(const ListedFile& file);
  bool TakeProtected(const std::string& path);
  int Fault(Files::Step step, const std::string& path) const;

  const std::string m_list;
  const FileHooks& m_hooks;
  std::vector<ListedFile> m_files;
  std::mutex m_mutex;                 // of the next one
  std::set<std::string> m_protected;  // files that couldn't be read
};

}  // namespace engine
