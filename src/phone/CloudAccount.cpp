#include "phone/CloudAccount.h"

#include <sys/file.h>
#include <sys/stat.h>

#include <cstring>
#include <filesystem>

#include "engine/app/Application.h"
#include "engine/app/Device.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/Disk.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"

namespace vessa {

namespace fs = std::filesystem;

namespace {

// Locks the account against all other games that use it, until the end of the block.
class Lock {
public:
  explicit Lock(const std::string& folder) : m_file(folder + "/lock")
  {
    while (m_file >= 0 && flock(m_file, LOCK_EX) != 0 && errno == EINTR) {
    }
  }

private:
  Disk::LockFile m_file;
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
  return Disk::MakeFolder(m_folder) == 0;
}

bool CloudAccount::Exists() const
{
  std::error_code error;
  return fs::is_directory(m_folder, error);
}

// Deletes the account's folder, which contains the lock file. The folder is renamed first, so that no other
// game uses it during the deletion. Remains of an interrupted deletion are deleted, too. If files can't be
// deleted, the folder gets its old name back.
bool CloudAccount::Delete()
{
  std::error_code error;
  const std::string trash = m_folder + ".deleted";
  fs::remove_all(trash, error);
  if (!error && Exists()) {
    {
      const Lock lock(m_folder);
      fs::rename(m_folder, trash, error);
    }
    if (error)
      return false;
    fs::remove_all(trash, error);
  }
  if (!error)
    return true;
  Log::Error("The account can't be deleted: " + error.message());
  fs::rename(trash, m_folder, error);
  return false;
}

// Describes the present version of a document. It changes with each write, since every write replaces the
// file.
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
  if (const int error = Disk::Read(PathOf(document), bytes))
    return Disk::IsMissing(error);
  if (FromJson(bytes, content) && content.IsObject())
    return true;
  Log::Error("'" + PathOf(document) + "' is damaged, and is replaced by the data of this device");
  content = JsonValue::Object();
  return Disk::SetAside(PathOf(document)) == 0;
}

bool CloudAccount::WriteFile(const std::string& document, const JsonValue& content) const
{
  const int error = Disk::Replace(PathOf(document), ToJson(content));
  if (error)
    Log::Error("The account can't be written: " + PathOf(document) + ": " + std::strerror(error));
  return !error;
}

static std::string MainOf(const std::string& document)
{
  return document.substr(0, document.find('.'));
}

bool CloudAccount::Read(const std::string& document, JsonValue& content)
{
  if (SafeName(document).empty())
    return false;
  const std::lock_guard guard(m_mutex);
  const Lock lock(m_folder);
  if (document == MainOf(document))
    m_known = GetState(document);
  return Exists() && ReadFile(document, content);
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
  return m_known != GetState(document);
}

}  // namespace vessa
