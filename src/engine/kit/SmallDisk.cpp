/*
 * Mounts a tmpfs of limited size on a new temporary folder, within namespaces of this process. If
 * that fails, only IsThere() tells.
 */
#include "engine/kit/SmallDisk.h"

#include <fcntl.h>
#include <sched.h>
#include <sys/mount.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/files/Disk.h"

namespace engine {

static std::string MakeMountPoint()
{
  std::string path = std::filesystem::temp_directory_path() / "small-disk-XXXXXX";
  return mkdtemp(path.data()) ? path : "";
}

// Mounts a file system in memory. To be allowed to, the process first becomes root of its own user namespace.
static bool Mount(const std::string& path, int megabytes)
{
  // Maps root inside to the present user outside, as in "0 1000 1". The ids are read before
  // unshare(), which hides them until the maps are written.
  const std::string user = "0 " + std::to_string(geteuid()) + " 1",
                    group = "0 " + std::to_string(getegid()) + " 1";
  if (unshare(CLONE_NEWUSER | CLONE_NEWNS) != 0)
    return false;
  // The kernel refuses the group map of an ordinary user until this is denied.
  std::ofstream("/proc/self/setgroups") << "deny";
  std::ofstream("/proc/self/uid_map") << user;
  std::ofstream("/proc/self/gid_map") << group;
  const std::string size = "size=" + std::to_string(megabytes) + "m";
  // Makes all mounts private first, so the new one doesn't spread to other namespaces.
  return mount("none", "/", nullptr, MS_REC | MS_PRIVATE, nullptr) == 0 &&
         mount("tmpfs", path.c_str(), "tmpfs", 0, size.c_str()) == 0;
}

SmallDisk::SmallDisk(int megabytes) : path(MakeMountPoint()), m_isThere(Mount(path, megabytes)) {}

SmallDisk::~SmallDisk()
{
  // Detaches even if files are still open.
  if (m_isThere)
    umount2(path.c_str(), MNT_DETACH);
  rmdir(path.c_str());
}

void SmallDisk::Fill() const
{
  const Disk::OpenFile file(path + "/filler", O_WRONLY | O_CREAT | O_APPEND);
  for (const std::string block(4096, 'x'); file.Write(block) == 0;) {
  }
}

void SmallDisk::MakeRoom() const
{
  std::filesystem::remove(path + "/filler");
}

}  // namespace engine
