#include "sdk/PhoneDocuments.h"

#include "engine/Files.h"

namespace vessa {

static std::string PathOf(const std::string& name)
{
  return "Phone/Documents/" + SafeName(name) + ".json";
}

JsonValue PhoneDocuments::Read(const std::string& name)
{
  JsonValue document = JsonValue::Object();
  FromJson(Files::Read(PathOf(name)), document);
  return document;
}

void PhoneDocuments::Merge(const std::string& name, const JsonValue& members)
{
  JsonValue document = Read(name);
  for (const auto& [member, value] : members.GetMembers())
    document.Set(member, value);
  Files::Save(PathOf(name), ToJson(document));
}

void PhoneDocuments::Remove(const std::string& name, const std::string& member)
{
  JsonValue document = Read(name);
  document.Remove(member);
  Files::Save(PathOf(name), ToJson(document));
}

}  // namespace vessa
