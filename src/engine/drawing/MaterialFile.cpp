#include "engine/drawing/MaterialFile.h"

#include <pugixml.hpp>
#include <sstream>

#include "engine/base/Log.h"
#include "engine/drawing/Resources.h"
#include "engine/scene/TemplateValues.h"

namespace engine {

REFLECT_ENUM(Blend, Alpha, Premultiplied, Additive, Opaque)

template <class T>
static T ReadAttribute(pugi::xml_node node, const char* attribute)
{
  T value{};
  ReadValue(node.attribute(attribute).value(), TypeOf<T>(), &value);
  return value;
}

static void ReadEntry(pugi::xml_node node, Material& material)
{
  const std::string_view kind = node.name();
  const std::string name = node.attribute("name").value();
  if (kind == "number")
    material.SetNumber(name, ReadAttribute<float>(node, "value"));
  else if (kind == "vector")
    material.SetVector(name, ReadAttribute<Vec4>(node, "value"));
  else if (kind == "color")
    material.SetColor(name, ReadAttribute<Color>(node, "value"));
  else if (kind == "texture")
    material.SetTexture(name, Resources::GetTexture(node.attribute("value").value()));
  else
    throw TemplateError("unknown element " + Quoted(kind));
}

std::shared_ptr<Material> ReadMaterial(std::string_view name, std::string_view text)
{
  pugi::xml_document file;
  file.load_buffer(text.data(), text.size());
  const pugi::xml_node node = file.child("material");
  try {
    if (!node.attribute("shader"))
      throw TemplateError("the attribute 'shader' is missing");
    auto material = std::make_shared<Material>(node.attribute("shader").value());
    if (node.attribute("blend"))
      material->SetBlend(ReadAttribute<Blend>(node, "blend"));
    std::istringstream keywords(node.attribute("keywords").value());
    for (std::string keyword; keywords >> keyword;)
      material->SetKeyword(keyword, true);
    for (const pugi::xml_node entry : node.children())
      ReadEntry(entry, *material);
    return material;
  } catch (const TemplateError& error) {
    Log::Error("Material " + Quoted(name) + ": " + error.what());
    return nullptr;
  }
}

}  // namespace engine
