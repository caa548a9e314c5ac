#pragma once

#include <memory>
#include <pugixml.hpp>
#include <string>
#include <vector>

#include "engine/scene/TemplateValues.h"

namespace engine {

class Component;
class SceneObject;
struct ComponentClass;

// A loaded template. Its objects are copied, never shown themselves.
struct LoadedTemplate {
  std::shared_ptr<const SceneObject> top;
  std::size_t textSize = 0;  // bytes of XML in the template and all templates nested in it
};

// Throws a TemplateError if the template is missing or faulty.
LoadedTemplate LoadTemplate(const std::string& path);
const ComponentClass* FindComponentClass(std::string_view name);  // null if there is no such class

// Makes the objects of one template file. A fault in the file throws a TemplateError with the file, the line,
// and the object or field.
class TemplateReader {
public:
  TemplateReader(std::string path, std::string text) : m_path(std::move(path)), m_text(std::move(text)) {}

  LoadedTemplate Read();

private:
  // A component whose fields are still to be read from this XML element.
  struct Added {
    pugi::xml_node node;
    Component* component;
  };

  std::string Where(std::ptrdiff_t offset) const;
  template <class Function, class Describe>
  void At(pugi::xml_node node, Function function, Describe describe) const;
  template <class Function>
  void AtField(pugi::xml_node node, std::string_view field, Function function) const;

  void CountOne();
  void CountIn(const SceneObject& object, int depth);
  void CountText(std::size_t size);
  std::shared_ptr<const SceneObject> LoadNested(const std::string& path, int depth);
  void ReadObject(pugi::xml_node node, SceneObject& object);
  void ReadChild(pugi::xml_node node, SceneObject& object);
  void AddComponent(pugi::xml_node node, SceneObject& object);

  // Reads the fields of a component. Called after all objects have been created, since fields can refer to
  // them.
  void Fill(const Added& added);
  void FillFields(pugi::xml_node node, std::span<const Field> fields, void* owner);
  void FillFromText(std::string_view text, const ValueType& type, void* value);
  void FillFromElement(pugi::xml_node node, const ValueType& type, void* value);
  void FindByOwnName(const Field& field, void* owner) const;

  std::string m_path;
  std::string m_text;
  SceneObject* m_top = nullptr;
  int m_parts = 0;  // number of objects made, plus number of searches for objects
  std::size_t m_textSize = 0;
  std::vector<Added> m_added;
  Added m_filled{};  // component that is being filled now
};

}  // namespace engine
