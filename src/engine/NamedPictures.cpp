#include "engine/NamedPictures.h"

#include <pugixml.hpp>
#include <vector>

#include "engine/Resources.h"

namespace engine {

namespace {

class Finder : public pugi::xml_tree_walker {
public:
  std::set<std::string> pictures;

  void Read(const std::string& path)
  {
    m_files = {path};
    for (std::size_t i = 0; i < m_files.size(); ++i) {
      pugi::xml_document file;
      if (file.load_string(Resources::ReadBytes(m_files[i] + ".xml").value_or("").c_str()))
        file.traverse(*this);
    }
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
      pictures.insert(path);
    else if (Resources::Exists(path + ".xml"))
      m_files.push_back(path);
  }

  bool AddAtlas(const std::string& folder)
  {
    const bool isThere = Resources::Exists("art/" + folder + ".atlas");
    if (isThere)
      pictures.insert("art/" + folder);
    return isThere;
  }

  std::vector<std::string> m_files;  // templates and skeletons
  std::set<std::string> m_seen;
};

}  // namespace

std::set<std::string> FindNamedPictures(const std::string& path)
{
  Finder finder;
  finder.Read(path);
  return std::move(finder.pictures);
}

}  // namespace engine
