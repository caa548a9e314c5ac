#pragma once

#include <sys/resource.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>
#include <string>

namespace engine {

// Makes an existing file unreadable as long as the object exists.
class Unreadable {
public:
  // Replaces the file by a link to itself. The system refuses to open such a link, even for root.
  explicit Unreadable(std::string path) : m_path(std::move(path))
  {
    std::filesystem::rename(m_path, m_path + ".away");
    std::filesystem::create_symlink(m_path, m_path);
  }
  ~Unreadable()
  {
    if (!std::filesystem::is_symlink(m_path))
      return;  // the game has written a new file over the link
    std::filesystem::remove(m_path);
    std::filesystem::rename(m_path + ".away", m_path);
  }
  Unreadable(const Unreadable&) = delete;

private:
  const std::string m_path;
};

// Makes a folder unreadable for the whole program. Root can read everything, so the program becomes another
// user as long as the object exists.
class WithoutRights {
public:
  explicit WithoutRights(std::string folder) : m_folder(std::move(folder)), m_user(geteuid())
  {
    chmod(m_folder.c_str(), 0);
    if (m_user == 0)
      m_hasGivenUp = seteuid(65534) == 0;
  }
  ~WithoutRights()
  {
    if (m_hasGivenUp)
      m_hasGivenUp = seteuid(m_user) != 0;
    chmod(m_folder.c_str(), 0700);
  }
  WithoutRights(const WithoutRights&) = delete;

private:
  const std::string m_folder;
  const uid_t m_user;
  bool m_hasGivenUp = false;
};

// Keeps the program from opening any file as long as the object exists.
class WithoutHandles {
public:
  WithoutHandles()
  {
    getrlimit(RLIMIT_NOFILE, &m_handles);
    const rlimit none{0, m_handles.rlim_max};
    setrlimit(RLIMIT_NOFILE, &none);
  }
  ~WithoutHandles() { setrlimit(RLIMIT_NOFILE, &m_handles); }
  WithoutHandles(const WithoutHandles&) = delete;

private:
  rlimit m_handles;
};

}  // namespace engine
