#include <map>

#include "common/Maker.h"
#include "engine/base/Json.h"

using engine::JsonValue;

namespace {

JsonValue ReadObject(const std::string& path)
{
  JsonValue value;
  if (std::string reason; !engine::FromJson(maker::ReadFile(path), value, &reason))
    throw std::runtime_error(path + ": " + reason);
  if (!value.IsObject())
    throw std::runtime_error(path + " is no object");
  return value;
}

// Merges JSON objects and remembers which file each member came from, for error messages.
class Joined {
public:
  // Adds the members of `from` to `to`. Objects with the same name are merged. Throws if two files contain
  // the same member and it isn't an object.
  void Add(const std::string& path, const JsonValue& from, JsonValue& to, const std::string& place = "")
  {
    for (const auto& [name, value] : from.GetMembers()) {
      const std::string inner = place + "/" + name;
      if (value.IsObject()) {
        JsonValue member = to.Has(name) ? to[name] : JsonValue::Object();
        Add(path, value, member, inner);
        to.Set(name, std::move(member));
        continue;
      }
      const auto [owner, isNew] = m_owners.emplace(inner, path);
      if (!isNew)
        throw std::runtime_error("Both " + owner->second + " and " + path + " have the member \"" + name +
                                 "\"");
      to.Set(name, value);
    }
  }

private:
  std::map<std::string, std::string> m_owners;
};

void Join(std::vector<std::string> files)
{
  std::string below;
  if (files[0] == "--below") {
    below = files.at(1);
    files.erase(files.begin(), files.begin() + 2);
  }
  Joined joined;
  JsonValue result = JsonValue::Object();
  for (std::size_t i = 0; i + 1 < files.size(); ++i) {
    JsonValue object = ReadObject(files[i]);
    if (i > 0 && !below.empty())
      object = JsonValue::Object{{below, std::move(object)}};
    joined.Add(files[i], object, result);
  }
  maker::WriteFile(files.back(), engine::ToJson(result));
}

}  // namespace

// join_json [--below NAME] FILE.json... JOINED.json
// Merges JSON files into one object. With --below, all files except the first go into its member NAME.
int main(int count, char** arguments)
{
  return maker::Run("[--below NAME] FILE.json... JOINED.json", 2, count, arguments, Join);
}
