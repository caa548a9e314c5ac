#pragma once

#include <string>

namespace engine {

// A file system of its own, which can really be full. Only this process sees it, so it needs no rights; where
// the system doesn't allow that, it isn't there. For the start of a test: later there are other threads.
class SmallDisk {
public:
  explicit SmallDisk(int megabytes);
  ~SmallDisk();
  SmallDisk(const SmallDisk&) = delete;

  bool IsThere() const { return m_isThere; }
  void Fill() const;  // nothing more can be written, but for the ends of blocks
  void MakeRoom() const;

  const std::string path;

private:
  const bool m_isThere;
};

}  // namespace engine
