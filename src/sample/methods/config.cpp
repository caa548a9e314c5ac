#include "engine/base/Codec.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "framework/tools/ParseHelper.h"
#include "sample/SampleMethod.h"

namespace vessa::methods {

namespace {

// Adds the switches from the setting "switches", such as "pet_open_switch=B;checkin_test=0".
void ReadOwnSwitches(JsonValue& switches)
{
  const std::string own = Settings::Get("switches");
  for (const std::string_view entry : ParseHelper::Split(own, ';')) {
    const std::size_t equals = entry.find('=');
    if (equals != entry.npos)
      switches.Set(std::string(ParseHelper::Trim(entry.substr(0, equals))), entry.substr(equals + 1));
  }
}

// Returns the remote switches. They also contain the classes of pictures.
JsonValue GetSwitches(const SampleQuestion& question)
{
  std::vector<std::string> ids, entries;
  for (const SampleClass& picClass : question.content.classes) {
    ids.push_back(std::to_string(picClass.id));
    if (picClass.id != 0)
      entries.push_back(picClass.name + "," + ids.back());
  }
  JsonValue switches;
  switches.Set("classification", ParseHelper::ParseListToString(ids, ","));
  switches.Set("tagid", ParseHelper::ParseListToString(entries, "|"));
  for (const auto& [name, value] : question.content.switches)
    switches.Set(name, value);
  ReadOwnSwitches(switches);
  return switches;
}

// Returns the texts in the requested language (English if there are none), or only their version if the
// client already has them and doesn't force a new answer. The version changes with the texts.
JsonValue GetTexts(const SampleQuestion& question)
{
  const std::string language(SafeName(question["language_key"]));
  JsonValue texts = question.content.GetDocument("texts/" + language + ".json", question.today);
  if (texts.IsNull())
    texts = question.content.GetDocument("texts/English.json", question.today);
  if (!texts.Has("version"))
    texts.Set("version", texts.IsNull() ? "0" : Md5::Hex(ToJson(texts)).substr(0, 8));
  if (texts["version"].ToText() == question["language_version"] && question["forece_get"] != "1")
    texts.Remove("language");
  return texts;
}

JsonValue GetGroup(const SampleQuestion& question)
{
  JsonValue answer;
  answer.Set("groupId", int(std::uint8_t(Md5::Digest(question["user_id"])[0]) % 100));
  return answer;
}

}  // namespace

std::vector<SampleMethod> config()
{
  return {
      {"getGroupConfig", "GET", "v1", {"language_key"}, &GetSwitches},
      {"getLanguage", "GET", "v1", {"language_key", "language_version", "forece_get"}, &GetTexts},
      {"groupId", "POST", "v1", {"cKey"}, &GetGroup},
  };
}

}  // namespace vessa::methods
