#pragma once

#include <cstdio>
#include <memory>
#include <string>

#include "engine/base/WorkQueue.h"
#include "framework/Engine.h"

namespace vessa {

// Writes analytics reports to a file, one per line, instead of sending them to a service. The file is emptied
// when it is full.
class PhoneReports {
public:
  static constexpr std::size_t fullSize = 1 << 20;

  explicit PhoneReports(std::string path) : m_path(std::move(path)) {}
  void Add(std::string line);  // returns at once; a background thread writes the line

private:
  void Write(const std::string& line);
  void Open(const char* mode);

  std::string m_path;
  std::unique_ptr<std::FILE, int (*)(std::FILE*)> m_file{nullptr, &std::fclose};
  std::size_t m_size = 0;
  WorkQueue m_writer;  // only this queue uses the file
};

}  // namespace vessa
