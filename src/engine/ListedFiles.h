#pragma once

#include <string>
#include <vector>

#include "engine/Files.h"

namespace engine {

struct ListedFile {
  std::string path;  // absolute; in the list from its folder, which may have moved
  Files::Previous previous{};
  std::string md5;  // tells it from what a later save has left half-written; empty in the first version
  std::string ending = ".tmp";  // of its bytes beside its place
  bool isInPlace = false;
};

// Several files change in the moment in which a list of them is there: they are written beside their places
// by then, and are put into them, if need be by the next run. What fails stays listed until it has worked.
// For the writing thread.
class ListedFiles {
public:
  explicit ListedFiles(std::string list) : m_list(std::move(list)) {}

  bool IsThere() const;
  const std::string& GetPath() const { return m_list; }
  // What the last run has left, without those that are in their places. Not 0: the system's error.
  int Read();
  const std::vector<ListedFile>& Get() const { return m_files; }

  bool Waits(const std::string& path) const { return Find(path) != nullptr; }
  // Where the listed bytes of a file lie, or else those that are being written for it.
  std::string Beside(const std::string& path) const;
  // Where its next bytes can be written: the listed ones are needed until another list is there.
  std::string NextBeside(const std::string& path) const;

  // These files, in the place of what is listed for them, and all others that still wait.
  std::vector<ListedFile> With(std::vector<ListedFile> files) const;
  std::string ToText(const std::vector<ListedFile>& files) const;
  void Take(std::vector<ListedFile> files);  // the list on the disk holds them now

  void NoteInPlace(const std::string& path);
  int Finish();  // makes what is in place last; the list goes when nothing waits any more

private:
  const ListedFile* Find(const std::string& path) const;

  const std::string m_list;
  std::vector<ListedFile> m_files;
};

}  // namespace engine
