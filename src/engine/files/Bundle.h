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

// A zip archive (.aba) with files that are downloaded after the installation, laid out like assets/. Its
// entry "name" holds the bundle's name, which can differ from the file name. Resources::AddBundle makes the
// files available to the whole game. Any thread may read.
class Bundle : public Counted<Bundle> {
public:
  // Opens a bundle. Returns null and logs the reason if the archive is missing or damaged. Files are read
  // from the archive when they are needed, even if the archive has been deleted or replaced since. A damaged
  // archive is deleted as soon as the damage is noticed, so that it can be downloaded again.
  static std::shared_ptr<const Bundle> Open(const std::string& path);
  // Like Open(path), but with an archive that the caller has opened. If that was done with
  // Files::OpenEachTime(), the archive must not be replaced or deleted while the bundle is in use.
  static std::shared_ptr<const Bundle> Open(const std::string& path, ByteSource archive);
  static std::shared_ptr<const Bundle> Read(std::string archive);  // like Open(), for an archive in memory
  ~Bundle();

  const std::string& GetName() const { return m_name; }
  std::vector<std::string> ListFiles() const;  // returns sorted paths with file extension
  bool Has(std::string_view file) const;
  std::size_t GetSize(std::string_view file) const;  // unpacked size in bytes; 0 if there is no such file
  // Returns nullopt if the file is missing or damaged.
  std::optional<std::string> ReadBytes(std::string_view file) const;
  // Returns the first bytes of a file, or "" if the file is missing or damaged.
  std::string ReadStart(std::string_view file, std::size_t size) const;

private:
  Bundle(ByteSource archive, std::string path);

  const ByteSource m_archive;
  const std::string m_path;  // path of the archive; empty if the archive is in memory
  std::map<std::string, ZipEntry, std::less<>> m_files;
  std::string m_name;
};

}  // namespace engine
