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

// A file whose new content is complete in a temporary file, but hasn't replaced the old file yet.
struct ListedFile {
  std::string path;  // absolute path of the file; stored relative to the list's folder, which can be moved
  Files::Previous previous{};
  std::string md5;              // checksum of the complete file; detects half-written ones
  std::string ending = ".tmp";  // ending of the temporary file that holds the new content
};

// Makes several files change at the same moment, even if the program is interrupted. First writes temporary
// files, then a list of them, then moves them into place. If the program ends in between, the next run
// continues with the list. Files that can't be moved stay in the list. Functions that return an int return 0
// or the system's error number. FileWriter uses this class on its thread.
class ListedFiles {
public:
  ListedFiles(std::string list, const FileHooks& hooks) : m_list(std::move(list)), m_hooks(hooks) {}

  int Write(const FileRequests& requests);  // writes all files or none
  // Whether the file's new content is still in a temporary file, because it couldn't replace the old file
  // yet.
  bool Waits(const std::string& path) const { return Find(path) != nullptr; }

  bool IsThere() const;   // returns whether the last run has left a list of unfinished files
  FileRequests Finish();  // puts the listed files into place; returns saves for those where that fails

  // Deletes a file and its copies. Can be called on any thread.
  int Delete(const std::string& path) const;
  int DeleteFolder(const std::string& path) const;

  // Notes whether a file is unreadable. The next save renames an unreadable file to .bad instead of
  // overwriting it. Can be called on any thread.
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
  std::mutex m_mutex;                 // guards m_protected
  std::set<std::string> m_protected;  // paths of files that couldn't be read
};

}  // namespace engine
