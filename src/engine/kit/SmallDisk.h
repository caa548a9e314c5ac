#pragma once

#include <string>

namespace engine {

// Small file system in memory, for tests of a full disk. Only this process sees it, so no administrator
// rights are needed. IsThere() returns false if the system forbids such mounts. Create it at the start of a
// test, before other threads exist.
class SmallDisk {
public:
  explicit SmallDisk(int megabytes);
  ~SmallDisk();
  SmallDisk(const SmallDisk&) = delete;

  bool IsThere() const { return m_isThere; }
  void Fill() const;  // fills the disk; only the last block of each file can still have room
  void MakeRoom() const;

  const std::string path;

private:
  const bool m_isThere;
};

}  // namespace engine
