#pragma once

#include <functional>
#include <memory>
#include <string>

#include "framework/Engine.h"
#include "net/NetLoadTypes.h"

namespace engine {
class Bundle;
class Texture;
}

namespace vessa {

enum class FilePathType : std::int32_t {
  www_StreamingAssets_sub = 0,  // below the shipped files
  www_Persistent_full = 2       // in the data folder
};

enum class FileContentType : std::int32_t { Bytes, Texture, Assetbundle, Assetbundle_encoded };

// A file on its way into memory. All who ask for it at the same time share it.
struct FileLoadRequest {
  std::string path;
  FilePathType pathType = FilePathType::www_Persistent_full;
  LoadPriority priority = LoadPriority::Normal;
  FileContentType type = FileContentType::Bytes;

  std::string error;  // empty: it worked
  bool isAbort = false;
  // One of them, as the type says.
  std::shared_ptr<const std::string> bytes;
  std::shared_ptr<Texture> texture;
  std::shared_ptr<const Bundle> assetbundle;
};

// Reads files and decodes images beside the main thread, a few at a time, the urgent ones first. Each caller
// hears once, after the call, unless its owner is gone by then; a file that nobody waits for any more isn't
// read. For the main thread.
namespace FileLoader {

using Finish = std::function<void(const FileLoadRequest& request)>;

void Load(FileLoadRequest request, Ref<const Tracked> owner, Finish onFinish);
// Each caller can give up; the last one ends the load, and all are told.
void AbortLoadRequest(const std::string& path);

}  // namespace FileLoader

}  // namespace vessa
