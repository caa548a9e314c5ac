#include "data/GamePrefs.h"

#include <atomic>

#include "engine/base/Log.h"
#include "engine/files/Preferences.h"
#include "framework/tools/YTools.h"
#include "sdk/SDKManager.h"

namespace vessa {

static std::atomic<bool> isDirty = false;

static void SetNumber(const std::string& key, double value)
{
  if (!YTools::IsMainThread())
    return Log::Warning("The preference " + key + " was written by another thread: dropped");
  Preferences::Set(key, value);
  isDirty = true;
}

void GamePrefs::SetInt(const std::string& key, int value)
{
  SetNumber(key, value);
}

void GamePrefs::SetFloat(const std::string& key, float value)
{
  SetNumber(key, value);
}

void GamePrefs::SetBool(const std::string& key, bool value)
{
  SetNumber(key, value ? 1 : 0);
}

void GamePrefs::SetString(const std::string& key, const std::string& value)
{
  SDKManager* const phone = SDKManager::Instance();
  if (phone && YTools::IsMainThread())
    phone->SetSqliteString(key, value);
}

int GamePrefs::GetInt(const std::string& key, int defaultValue)
{
  return int(Preferences::Get(key, defaultValue));
}

float GamePrefs::GetFloat(const std::string& key, float defaultValue)
{
  return float(Preferences::Get(key, defaultValue));
}

bool GamePrefs::GetBool(const std::string& key, bool defaultValue)
{
  return GetInt(key, defaultValue ? 1 : 0) == 1;
}

std::string GamePrefs::GetString(const std::string& key, const std::string& defaultValue)
{
  SDKManager* const phone = SDKManager::Instance();
  return phone ? phone->GetSqliteString(key, defaultValue) : defaultValue;
}

void GamePrefs::DeleteKey(const std::string& key)
{
  Preferences::Delete(key);
  isDirty = true;
}

void GamePrefs::DeleteAll()
{
  Preferences::DeleteAll();
  isDirty = true;
}

void GamePrefs::Save()
{
  if (isDirty.exchange(false))
    Preferences::Save();
}

bool GamePrefs::IsDirty()
{
  return isDirty;
}

}  // namespace vessa
