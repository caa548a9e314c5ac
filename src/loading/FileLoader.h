#pragma once

#include <functional>
#include <memory>
#include <string>

#include "framework/Engine.h"
#include "net/NetLoadTypes.h"

namespace engine {
class Bundle;
class Texture;
}  // namespace engine

namespace vessa {

enum class FilePathType : std::int32_t {
  www_StreamingAssets_sub = 0,  // relative to the folders of shipped files
  www_Persistent_full = 2       // absolute, or relative to the data folder
};

enum class FileContentType : std::int32_t { Bytes, Texture, Assetbundle, Assetbundle_encoded };

// A file to load and, for the callback, its content. All callers that request the same file at the same time
// share one load.
struct FileLoadRequest {
  std::string path;
  FilePathType pathType = FilePathType::www_Persistent_full;
  LoadPriority priority = LoadPriority::Normal;
  FileContentType type = FileContentType::Bytes;

  std::string error;  // empty on success
  bool isAbort = false;
  // Depending on "type", one of these three is set. All are null if the file can't be read.
  std::shared_ptr<const std::string> bytes;
  std::shared_ptr<Texture> texture;
  std::shared_ptr<const Bundle> assetbundle;
};

// Reads files and decodes images on background threads, a few at a time, urgent ones first. Each onFinish is
// called once, after Load() has returned, unless its owner is null or destroyed before. Files without a
// remaining caller aren't read. Main thread only.
namespace FileLoader {

using Finish = std::function<void(const FileLoadRequest& request)>;

void Load(FileLoadRequest request, Ref<const Tracked> owner, Finish onFinish);
// Removes one caller. When the last caller has aborted, the load ends and all callbacks receive isAbort.
void AbortLoadRequest(const std::string& path);

}  // namespace FileLoader

}  // namespace vessa
