#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "engine/files/Files.h"

namespace engine {

// The content of a file that is to be written. Either the bytes, or a function that creates them when they
// are first needed: on the writing thread, or on a thread that reads the file.
class FileContent {
public:
  explicit FileContent(std::string bytes) : m_bytes(std::move(bytes)) {}
  explicit FileContent(std::function<std::string()> make) : m_make(std::move(make)) {}

  const std::string* Get();  // returns null if the function has thrown an exception
  bool HasFailed() const { return m_hasFailed; }

private:
  std::once_flag m_isMade;
  std::atomic<bool> m_hasFailed = false;
  std::function<std::string()> m_make;
  std::optional<std::string> m_bytes;
};

// A change of a file, which FileWriter carries out.
struct FileRequest {
  enum class Kind : std::uint8_t { Save, Delete, DeleteFolder, SetAside, Reserve };

  Kind kind;
  std::string path;  // absolute path of the file or folder
  std::shared_ptr<FileContent> content = nullptr;
  Files::Previous previous = Files::Previous::Drop;
  bool wasRefused = false;
};

using FileRequests = std::vector<FileRequest>;

}  // namespace engine
