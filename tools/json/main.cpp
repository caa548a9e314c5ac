#include <fstream>
#include <iostream>
#include <iterator>
#include <map>
#include <stdexcept>
#include <vector>

#include "engine/Json.h"

using engine::JsonValue;

namespace {

JsonValue ReadObject(const std::string& path)
{
  std::ifstream file(path, std::ios::binary);
  const std::string text{std::istreambuf_iterator(file), {}};
  JsonValue value;
  if (std::string reason; !engine::FromJson(text, value, &reason))
    throw std::runtime_error(path + ": " + reason);
  if (!value.IsObject())
    throw std::runtime_error(path + " is no object");
  return value;
}

class Joined {
public:
  // Objects of one name become one; anything else can stand in one file only.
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
        throw std::runtime_error("\"" + name + "\" stands in " + owner->second + " and in " + path);
      to.Set(name, value);
    }
  }

private:
  std::map<std::string, std::string> m_owners;
};

}  // namespace

// join_json [--below NAME] FILE.json... JOINED.json
// Makes one object of several. With --below, all but the first stand in its member NAME.
int main(int count, char** arguments)
{
  std::vector<std::string> files(arguments + 1, arguments + count);
  std::string below;
  if (files.size() > 2 && files[0] == "--below") {
    below = files[1];
    files.erase(files.begin(), files.begin() + 2);
  }
  if (files.size() < 2) {
    std::cerr << "join_json [--below NAME] FILE.json... JOINED.json\n";
    return 2;
  }
  try {
    Joined joined;
    JsonValue result = JsonValue::Object();
    for (std::size_t i = 0; i + 1 < files.size(); ++i) {
      JsonValue object = ReadObject(files[i]);
      if (i > 0 && !below.empty())
        object = JsonValue::Object{{below, std::move(object)}};
      joined.Add(files[i], object, result);
    }
    std::ofstream out(files.back(), std::ios::binary);
    out << engine::ToJson(result);
    if (!out.flush())
      throw std::runtime_error(files.back() + " can't be written");
  } catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
  }
}
