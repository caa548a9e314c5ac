#include "sdk/CloudAccount.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>

#include <filesystem>
#include <fstream>

#include "engine/Application.h"
#include "engine/Device.h"
#include "engine/FileWriter.h"
#include "engine/Log.h"
#include "engine/Settings.h"

namespace vessa {

namespace fs = std::filesystem;

namespace {

// Of all games that use this account, until the end of the block.
class Lock {
public:
  explicit Lock(const std::string& folder) : m_file(folder + "/lock", O_RDWR | O_CREAT)
  {
    while (m_file >= 0 && flock(m_file, LOCK_EX) != 0 && errno == EINTR) {
    }
  }

private:
  OpenFile m_file;
};

}  // namespace

std::string CloudAccount::GetPlace()
{
  if (const std::string chosen = Settings::Get("cloud-folder"); !chosen.empty())
    return chosen + "/";
  const std::string shared =
      Application::Current()->HasWindow() ? Device::DataFolder("vessa-accounts") : std::string();
  return shared.empty() ? Files::DataFolder() + "Phone/Accounts/" : shared + "/";
}

bool CloudAccount::Create()
{
  std::error_code error;
  fs::create_directories(m_folder, error);
  return !error;
}

bool CloudAccount::Exists() const
{
  std::error_code error;
  return fs::is_directory(m_folder, error);
}

// The lock goes with the folder, so nobody may come back to it: it gets another name first.
bool CloudAccount::Delete()
{
  if (!Exists())
    return true;
  std::error_code error;
  const std::string trash = m_folder + ".deleted";
  fs::remove_all(trash, error);
  {
    const Lock lock(m_folder);
    fs::rename(m_folder, trash, error);
  }
  if (error)
    return false;
  fs::remove_all(trash, error);
  return true;
}

// Each write puts another file into place.
std::string CloudAccount::GetState(const std::string& document) const
{
  struct stat file;
  if (stat(PathOf(document).c_str(), &file) != 0)
    return "none";
  return std::to_string(file.st_ino) + " " + std::to_string(file.st_mtim.tv_sec) + " " +
         std::to_string(file.st_mtim.tv_nsec) + " " + std::to_string(file.st_size);
}

bool CloudAccount::ReadFile(const std::string& document, JsonValue& content) const
{
  content = JsonValue::Object();
  std::string bytes;
  return !ReadWholeFile(PathOf(document), bytes) || (FromJson(bytes, content) && content.IsObject());
}

bool CloudAccount::WriteFile(const std::string& document, const JsonValue& content) const
{
  const std::string path = PathOf(document), beside = path + ".new";
  std::ofstream file(beside, std::ios::binary);
  file << ToJson(content);
  file.close();
  std::error_code error;
  if (file)
    fs::rename(beside, path, error);
  if (!file || error)
    Log::Error("The account can't be written: " + path);
  return file && !error;
}

static std::string MainOf(const std::string& document)
{
  return document.substr(0, document.find('.'));
}

bool CloudAccount::Read(const std::string& document, JsonValue& content)
{
  if (SafeName(document).empty() || !Exists())
    return false;
  const std::lock_guard guard(m_mutex);
  const Lock lock(m_folder);
  if (document == MainOf(document))
    m_known = GetState(document);
  return ReadFile(document, content);
}

bool CloudAccount::Change(const std::string& document, std::int64_t time,
                          const std::function<bool(JsonValue&)>& change)
{
  if (SafeName(document).empty() || !Exists())
    return false;
  const std::lock_guard guard(m_mutex);
  const Lock lock(m_folder);
  const std::string main = MainOf(document);
  const bool isUpToDate = m_known == GetState(main);
  JsonValue content, mainContent;
  if (!ReadFile(document, content) || !change(content))
    return false;
  bool isWritten = true;
  if (document == main)
    mainContent = std::move(content);
  else
    isWritten = WriteFile(document, content) && ReadFile(main, mainContent);
  mainContent.Set("time", time);
  isWritten = isWritten && WriteFile(main, mainContent);
  if (isUpToDate)
    m_known = GetState(main);
  return isWritten;
}

bool CloudAccount::HasNews(const std::string& document)
{
  const std::lock_guard guard(m_mutex);
  return Exists() && m_known != GetState(document);
}

}  // namespace vessa
