#include "net/ServerArchive.h"

#include "engine/Files.h"
#include "engine/Preferences.h"
#include "engine/Settings.h"
#include "framework/SExtensions.h"
#include "sdk/SDKManager.h"

namespace vessa {

static std::string Decipher(const std::string& text)
{
  return SExtensions::Decrypt(text, Settings::Get("archive-pass-phrase")).value_or("");
}

void ServerArchive::Write(std::function<std::string()> make) const
{
  Files::Save(std::string(path), std::move(make), Files::Previous::Keep);
}

void ServerArchive::ReadText(bool isOldVersion, const std::function<bool(std::string_view)>& use) const
{
  const auto readPreference = [&] {
    SDKManager* const sdk = oldKey.empty() ? nullptr : SDKManager::Instance();
    const std::string text = sdk ? sdk->NativePlayerPrefs_GetString(std::string(oldKey)) : "";
    return !text.empty() && use(Decipher(text));
  };
  const auto readFile = [&] {
    return Files::Load(std::string(path), [&](const std::string& bytes) {
      return bytes.starts_with('{') ? use(bytes) : use(Decipher(bytes));
    });
  };
  if (isOldVersion)
    readPreference() || readFile();
  else
    readFile() || readPreference();
}

bool ServerArchive::TakeOldVersion(const std::string& dataSet, int defineVersion)
{
  const std::string key = "__" + dataSet + "Version";
  const int stored = int(Preferences::Get(key, defineVersion));
  Preferences::Set(key, defineVersion);
  return stored < defineVersion;
}

}  // namespace vessa
