#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Counted.h"
#include "engine/files/ByteSource.h"

namespace engine {

struct ZipEntry;

// Files that arrive after the game: a zip archive (.aba) laid out like assets/. Its entry "name" holds the
// name by which the game knows it, whatever the archive is called. Resources::AddBundle makes its files known
// to everybody; without that, only who holds the bundle reads them. Any thread may read.
class Bundle : public Counted<Bundle> {
public:
  // Null: there is none, or it is damaged; the log tells which. The archive stays on the disk until something
  // of it is read, and can be read to the end though it was deleted or replaced. A damaged one is deleted, at
  // once or when that shows, so that it is fetched again.
  static std::shared_ptr<const Bundle> Open(const std::string& path);
  static std::shared_ptr<const Bundle> Open(const std::string& path, ByteSource archive);  // as it reads it
  static std::shared_ptr<const Bundle> Read(std::string archive);
  ~Bundle();

  const std::string& GetName() const { return m_name; }
  std::vector<std::string> ListFiles() const;  // with their endings, in alphabetical order
  bool Has(std::string_view file) const;
  std::size_t GetSize(std::string_view file) const;                      // unpacked; 0: there is none
  std::optional<std::string> ReadBytes(std::string_view file) const;     // nothing: there is none, or damaged
  std::string ReadStart(std::string_view file, std::size_t size) const;  // its first bytes; none: as above

private:
  Bundle(ByteSource archive, std::string path);

  const ByteSource m_archive;
  const std::string m_path;  // empty: it lies in memory
  std::map<std::string, ZipEntry, std::less<>> m_files;
  std::string m_name;
};

}  // namespace engine
