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

// What a file will hold. A function makes the bytes when somebody needs them: the writing thread or a reader.
class FileContent {
public:
  explicit FileContent(std::string bytes) : m_bytes(std::move(bytes)) {}
  explicit FileContent(std::function<std::string()> make) : m_make(std::move(make)) {}

  const std::string* Get();  // null: making them has failed
  bool HasFailed() const { return m_hasFailed; }

private:
  std::once_flag m_isMade;
  std::atomic<bool> m_hasFailed = false;
  std::function<std::string()> m_make;
  std::optional<std::string> m_bytes;
};

struct FileRequest {
  enum class Kind : std::uint8_t { Save, Delete, DeleteFolder, SetAside, Reserve };

  Kind kind;
  std::string path;  // absolute
  std::shared_ptr<FileContent> content = nullptr;
  Files::Previous previous = Files::Previous::Drop;
  bool wasRefused = false;
};

using FileRequests = std::vector<FileRequest>;

}  // namespace engine
