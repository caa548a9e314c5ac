#include "engine/scene/Templates.h"

#include <cxxabi.h>

#include <cstdlib>
#include <map>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Bundle.h"
#include "engine/files/LoadTrace.h"
#include "engine/scene/TemplateReader.h"

namespace engine {

namespace {

std::map<std::string, const ComponentClass*, std::less<>>& Classes()
{
  static std::map<std::string, const ComponentClass*, std::less<>> classes;
  return classes;
}

// Cache of the loaded templates. Drops those of a bundle when onBundleChanged is raised for the bundle.
struct TemplateState : Tracked {
  TemplateState() { Resources::onBundleChanged.Subscribe(this, &TemplateState::Forget); }
  void Forget(const Bundle& bundle)
  {
    for (const std::string& file : bundle.ListFiles())
      loaded.erase(file.substr(0, file.rfind('.')));
  }

  std::map<std::string, std::string> texts;
  std::map<std::string, LoadedTemplate> loaded;  // "top" is null while the template is being read
};
PerRun<TemplateState> templateState;

// Returns the name that templates use for a class: "dig.BlockItem" for vessa::dig::BlockItem. The outermost
// namespace is left out. Classes that are local to a source file have only their own name.
std::string NameInTemplates(const std::type_info& type)
{
  const std::unique_ptr<char, void (*)(void*)> full(
      abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), std::free);
  std::string name = full.get();
  if (const std::size_t local = name.rfind(")::"); local != name.npos)
    name.erase(0, local + 3);
  else
    name.erase(0, name.find("::") == name.npos ? 0 : name.find("::") + 2);
  for (std::size_t colons; (colons = name.find("::")) != name.npos;)
    name.replace(colons, 2, ".");
  return name;
}

std::string GetText(const std::string& path)
{
  if (const auto given = templateState->texts.find(path); given != templateState->texts.end())
    return given->second;
  auto text = Resources::ReadBytes(path + ".xml");
  if (!text)
    throw TemplateError("there is no template " + Quoted(path));
  return std::move(*text);
}

}  // namespace

const ComponentClass* FindComponentClass(std::string_view name)
{
  const auto found = Classes().find(name);
  return found == Classes().end() ? nullptr : found->second;
}

LoadedTemplate LoadTemplate(const std::string& path)
{
  const auto [entry, isNew] = templateState->loaded.try_emplace(path);
  if (isNew) {
    constexpr int deepest = 100;
    const LoadTrace trace(path);
    try {
      if (LoadTrace::CountOpen() > deepest)
        throw TemplateError("templates are nested too deeply");
      entry->second = TemplateReader(path, GetText(path)).Read();
    } catch (...) {
      templateState->loaded.erase(entry);
      throw;
    }
  }
  if (!entry->second.top)
    throw TemplateError(Quoted(path) + " contains itself");
  return entry->second;
}

void Templates::Register(const ComponentClass& type)
{
  Classes()[NameInTemplates(type.type)] = &type;
}

SceneObject* Templates::Make(const std::string& path, SceneObject& parent)
{
  const auto loaded = Get(path);
  return loaded ? &loaded->CopyTo(parent) : nullptr;
}

bool Templates::Load(const std::string& path)
{
  return Get(path) != nullptr;
}

std::shared_ptr<const SceneObject> Templates::Get(const std::string& path)
{
  try {
    return LoadTemplate(path).top;
  } catch (const TemplateError& error) {
    Log::Error(error.what());
    return nullptr;
  }
}

void Templates::SetText(const std::string& path, std::string xml)
{
  templateState->texts[path] = std::move(xml);
  templateState->loaded.erase(path);
}

void Templates::ReleaseLoaded()
{
  std::erase_if(templateState->loaded, [](const auto& entry) { return entry.second.top.use_count() <= 1; });
}

}  // namespace engine
