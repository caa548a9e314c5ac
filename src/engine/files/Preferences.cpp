#include "engine/files/Preferences.h"

#include <map>
#include <mutex>
#include <shared_mutex>

#include "engine/base/Json.h"
#include "engine/base/PerRun.h"
#include "engine/files/Files.h"

namespace engine {

namespace {

constexpr const char* path = "preferences.json";

// All preferences, read from preferences.json at their first use.
struct PreferenceState {
  std::shared_mutex mutex;
  std::map<std::string, double> numbers;

  PreferenceState()
  {
    Files::Load(path, [this](const std::string& bytes) {
      JsonValue json;
      if (!FromJson(bytes, json) || !json.IsObject())
        return false;
      for (const auto& [key, value] : json.GetMembers())
        numbers[key] = value.GetNumber();
      return true;
    });
  }
};
PerRun<PreferenceState> preferenceState;

}  // namespace

double Preferences::Get(const std::string& key, double fallback)
{
  const std::shared_lock lock(preferenceState->mutex);
  const auto found = preferenceState->numbers.find(key);
  return found == preferenceState->numbers.end() ? fallback : found->second;
}

void Preferences::Set(const std::string& key, double value)
{
  const std::unique_lock lock(preferenceState->mutex);
  preferenceState->numbers[key] = value;
}

bool Preferences::Has(const std::string& key)
{
  const std::shared_lock lock(preferenceState->mutex);
  return preferenceState->numbers.contains(key);
}

void Preferences::Delete(const std::string& key)
{
  const std::unique_lock lock(preferenceState->mutex);
  preferenceState->numbers.erase(key);
}

void Preferences::DeleteAll()
{
  const std::unique_lock lock(preferenceState->mutex);
  preferenceState->numbers.clear();
}

void Preferences::Save()
{
  JsonValue::Object members;
  // Keeps the lock until Files::Save(), so that no older version is saved after a newer one.
  const std::shared_lock lock(preferenceState->mutex);
  for (const auto& [key, value] : preferenceState->numbers)
    members.push_back({key, value});
  Files::Save(path, ToJson(JsonValue(std::move(members))), Files::Previous::Keep);
}

}  // namespace engine
