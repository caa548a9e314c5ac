#include "engine/files/Settings.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <mutex>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/drawing/Resources.h"

namespace engine {

namespace {

// An entry of settings.json with its current value.
struct Setting {
  std::string value, meaning;
  bool secret = false;
  bool isSwitch = false;  // whether the setting's name alone switches it on in the command line
  bool isFolder = false;

  // Sets the value. A relative folder is made absolute, starting in the folder where the user has started the
  // program.
  void Take(std::string_view chosen)
  {
    value = isFolder && !chosen.empty() ? std::filesystem::absolute(chosen).string() : chosen;
  }
};

std::string EnvironmentName(const std::string& name)
{
  std::string variable = "VESSA_";
  for (const char letter : name)
    variable += letter == '-' ? '_' : letter >= 'a' && letter <= 'z' ? char(letter - 32) : letter;
  return variable;
}

using Table = std::map<std::string, Setting, std::less<>>;

Table ReadTable()
{
  JsonValue json;
  if (!FromJson(Resources::ReadBytes("settings.json").value_or(""), json))
    Log::Error("settings.json can't be read");
  Table table;
  for (const auto& [name, entry] : json.GetMembers()) {
    Setting& setting =
        table[name] = {entry["value"].ToText(), entry["meaning"].GetText(), entry["secret"].GetBool(),
                       entry["switch"].GetBool(), entry["folder"].GetBool()};
    if (const char* const fromEnvironment = std::getenv(EnvironmentName(name).c_str()))
      setting.Take(fromEnvironment);
  }
  return table;
}

// Returns the settings from settings.json, the environment and the command line. They are read once per
// process.
Table& GetTable()
{
  static Table table = ReadTable();
  return table;
}

std::mutex settingsMutex;
std::map<std::string, std::string> ofRun;  // values from Set(), which override the table

}  // namespace

std::string Settings::Get(const std::string& name)
{
  {
    const std::lock_guard lock(settingsMutex);
    if (const auto own = ofRun.find(name); own != ofRun.end())
      return own->second;
  }
  if (const auto found = GetTable().find(name); found != GetTable().end())
    return found->second.value;
  Log::Error("There is no setting '" + name + "'");
  return {};
}

double Settings::GetNumber(const std::string& name)
{
  return std::atof(Get(name).c_str());
}

bool Settings::IsOn(const std::string& name)
{
  const std::string value = Get(name);
  return value == "true" || value == "on" || value == "yes" || std::atof(value.c_str()) != 0;
}

void Settings::Set(const std::string& name, const std::string& value)
{
  if (!GetTable().contains(name))
    return Log::Error("There is no setting '" + name + "'");
  const std::lock_guard lock(settingsMutex);
  if (ofRun.empty())
    AtRunEnd([] { ofRun.clear(); });
  ofRun[name] = value;
}

std::string Settings::ReadArguments(int count, const char* const* arguments)
{
  for (int i = 1; i < count; ++i) {
    const std::string_view argument = arguments[i];
    const std::size_t equals = std::min(argument.find('='), argument.size());
    const auto found =
        argument.starts_with("--") ? GetTable().find(argument.substr(2, equals - 2)) : GetTable().end();
    if (found == GetTable().end())
      return "There is no option '" + std::string(argument.substr(0, equals)) + "'";
    const bool valueFollows = i + 1 < count && !std::string_view(arguments[i + 1]).starts_with("--");
    if (equals < argument.size())
      found->second.Take(argument.substr(equals + 1));
    else if (valueFollows)
      found->second.Take(arguments[++i]);
    else if (found->second.isSwitch)
      found->second.value = "true";
    else
      return std::string(argument) + " needs a value";
  }
  return {};
}

std::string Settings::Describe()
{
  std::string text;
  for (const auto& [name, setting] : GetTable())
    text +=
        "--" + name + "  " + setting.meaning +
        (setting.secret ? ". Better as " + EnvironmentName(name) + " in the environment: others see options"
                        : " [" + setting.value + "]") +
        "\n";
  return text;
}

}  // namespace engine
