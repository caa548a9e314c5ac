#include "engine/drawing/NamedPictures.h"

#include <pugixml.hpp>
#include <utility>

#include "engine/drawing/Resources.h"

namespace engine {

namespace {

// Collects the files that a template and its nested templates mention.
class Finder : public pugi::xml_tree_walker {
public:
  NamedFiles found;

  void Read(const std::string& path, int depth = 0)
  {
    constexpr int deepest = 100;  // levels of nested templates; deeper ones can't be loaded anyway
    if (depth > deepest)
      return;
    m_seen.insert(path);
    const auto outer = std::exchange(m_named, {});
    pugi::xml_document file;
    if (file.load_string(Resources::ReadBytes(path + ".xml").value_or("").c_str()))
      file.traverse(*this);
    for (const std::string& named : std::exchange(m_named, outer))
      Read(named, depth + 1);
    if (path.starts_with("ui/") || path.starts_with("scenes/"))
      found.templates.push_back(path);
  }

private:
  bool for_each(pugi::xml_node& node) override
  {
    for (const pugi::xml_attribute attribute : node.attributes()) {
      const std::string_view name = attribute.name();
      const std::string value = attribute.value();
      if (name == "art")
        AddAtlas(value);
      else if (name == "data")
        AddPath("animations/" + value);
      else if (value.find('/') != value.npos)
        AddPath(value);
    }
    return true;
  }

  void AddPath(const std::string& path)
  {
    if (!m_seen.insert(path).second || AddAtlas(path.substr(0, path.find('/'))))
      return;
    if (Resources::Exists(path + ".png") || Resources::Exists(path + ".jpg"))
      found.pictures.insert(path);
    else if (Resources::Exists(path + ".xml"))
      m_named.push_back(path);
  }

  bool AddAtlas(const std::string& folder)
  {
    const bool isThere = Resources::Exists("art/" + folder + ".atlas");
    if (isThere)
      found.pictures.insert("art/" + folder);
    return isThere;
  }

  std::vector<std::string> m_named;  // templates and skeletons that the current file mentions
  std::set<std::string> m_seen;
};

}  // namespace

NamedFiles FindNamedFiles(const std::string& path)
{
  Finder finder;
  finder.Read(path);
  return std::move(finder.found);
}

}  // namespace engine
