#include "engine/scene/TemplateReader.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"
#include "engine/scene/TemplateLinks.h"

namespace engine {

using Kind = ValueType::Kind;

std::string TemplateReader::Where(std::ptrdiff_t offset) const
{
  const auto end = m_text.begin() + std::clamp<std::ptrdiff_t>(offset, 0, m_text.size());
  return m_path + ".xml:" + std::to_string(1 + std::count(m_text.begin(), end, '\n')) + ": ";
}

// Runs the function. If it throws a TemplateError, adds the place in the file to the message.
template <class Function, class Describe>
void TemplateReader::At(pugi::xml_node node, Function function, Describe describe) const
{
  try {
    function();
  } catch (const TemplateError& error) {
    throw TemplateError(Where(node.offset_debug()) + describe() + ": " + error.what());
  }
}

// Like At(), but for a field of the component that is being filled, or of a record in that component.
template <class Function>
void TemplateReader::AtField(pugi::xml_node node, std::string_view field, Function function) const
{
  At(node, function, [&] {
    std::string path(field);
    for (pugi::xml_node above = node; above != m_filled.node.parent(); above = above.parent())
      path = above.name() + (path.empty() ? "" : " " + path);
    return path;
  });
}

LoadedTemplate TemplateReader::Read()
{
  CountText(m_text.size());
  pugi::xml_document document;
  if (const auto result = document.load_buffer(m_text.data(), m_text.size()); !result)
    throw TemplateError(Where(result.offset) + result.description());
  const pugi::xml_node node = document.document_element();
  const pugi::xml_attribute base = node.attribute("template"), name = node.attribute("name");
  std::unique_ptr<SceneObject> top;
  At(
      node, [&] { top = base ? LoadNested(base.value(), 0)->MakeCopy() : std::make_unique<SceneObject>(""); },
      [&] { return Quoted(name.value()); });
  if (name)
    top->name = name.value();
  top->isTemplate = true;
  m_top = top.get();
  ReadObject(node, *top);
  for (const Added& added : m_added)
    Fill(added);
  return {std::move(top), m_textSize};
}

static Vec3 ReadScale(std::string_view text)
{
  float n[3] = {1, 1, 1};
  const int count = ReadNumbers(text, n);
  if (count < 1)
    throw TemplateError(Quoted(text) + " is not a scale; use one to three numbers");
  return count == 1 ? Vec3(n[0], n[0], 1) : Vec3(n[0], n[1], n[2]);
}

static Vec3 ReadRotation(std::string_view text)
{
  float n[3];
  const int count = ReadNumbers(text, n);
  if (count != 1 && count != 3)
    throw TemplateError(Quoted(text) + " is not a rotation; use one angle or three");
  return count == 1 ? Vec3(0, 0, n[0]) : Vec3(n[0], n[1], n[2]);
}

static void ReadAttribute(std::string_view name, std::string_view text, SceneObject& object, Place& place)
{
  if (name == "rect") {
    ReadRect(text, place);
  } else if (name == "scale") {
    place.scale = ReadScale(text);
  } else if (name == "rotation") {
    place.rotation = ReadRotation(text);
  } else if (name == "active") {
    bool active;
    ReadValue(text, TypeOf<bool>(), &active);
    object.SetActive(active);
  } else if (name == "layer") {
    int layer;
    ReadValue(text, TypeOf<int>(), &layer);
    object.SetLayer(layer);
  } else if (name == "tag") {
    object.tag = text;
  } else if (name != "name" && name != "pivot" && name != "template") {
    throw TemplateError("unknown attribute");
  }
}

void TemplateReader::ReadObject(pugi::xml_node node, SceneObject& object)
{
  Place place = object.GetPlace();
  const auto read = [&](const pugi::xml_attribute& attribute, auto function) {
    At(node, function, [&] { return Quoted(object.name) + " " + attribute.name(); });
  };
  // The pivot is read first, since the rect depends on it.
  if (const pugi::xml_attribute pivot = node.attribute("pivot"))
    read(pivot, [&] { ReadValue(pivot.value(), TypeOf<Vec2>(), &place.pivot); });
  for (const pugi::xml_attribute& attribute : node.attributes())
    read(attribute, [&] { ReadAttribute(attribute.name(), attribute.value(), object, place); });
  object.SetPlace(place);
  for (const pugi::xml_node child : node.children())
    ReadChild(child, object);
}

static int DepthOf(const SceneObject& object)
{
  const SceneObject* const parent = object.GetParent();
  return parent ? 1 + DepthOf(*parent) : 0;
}

// Limits the number of objects, since a downloaded package can contain anything. The game's own templates
// have fewer than 20 levels, 500 objects and 70 KB of text.
void TemplateReader::CountOne()
{
  constexpr int most = 10'000;
  if (++m_parts > most)
    throw TemplateError("there are too many objects");
}

void TemplateReader::CountIn(const SceneObject& object, int depth)
{
  constexpr int deepest = 100;
  if (depth > deepest)
    throw TemplateError("objects are nested too deeply");
  CountOne();
  for (const auto& child : object.GetChildren())
    CountIn(*child, depth + 1);
}

// Limits the length of the template and all nested ones, and so the memory for texts and lists.
void TemplateReader::CountText(std::size_t size)
{
  constexpr std::size_t most = 2 << 20;
  m_textSize += size;
  if (m_textSize > most)
    throw TemplateError("the template is too large");
}

std::shared_ptr<const SceneObject> TemplateReader::LoadNested(const std::string& path, int depth)
{
  const LoadedTemplate nested = LoadTemplate(path);
  CountIn(*nested.top, depth);  // counted before the copy is made
  CountText(nested.textSize);
  return nested.top;
}

void TemplateReader::ReadChild(pugi::xml_node node, SceneObject& object)
{
  const std::string_view kind = node.name();
  const std::string_view name = node.attribute("name").value();
  const auto describe = [&] { return Quoted(name); };
  if (kind == "object") {
    SceneObject* child = nullptr;
    const auto add = [&] {
      const int depth = DepthOf(object) + 1;
      if (const pugi::xml_attribute path = node.attribute("template")) {
        child = &LoadNested(path.value(), depth)->CopyTo(object);
      } else {
        child = &object.AddChild(std::string(name));
        CountIn(*child, depth);
      }
    };
    At(node, add, describe);
    if (!name.empty())
      child->name = name;
    ReadObject(node, *child);
  } else if (kind == "in") {
    SceneObject* inner = nullptr;
    const auto find = [&] {
      CountOne();
      inner = object.Find(name);
      if (!inner)
        throw TemplateError(Quoted(object.name) + " has no child of this name");
    };
    At(node, find, describe);
    ReadObject(node, *inner);
  } else {
    AddComponent(node, object);
  }
}

void TemplateReader::AddComponent(pugi::xml_node node, SceneObject& object)
{
  const ComponentClass* const type = FindComponentClass(node.name());
  if (!type || !type->make)
    throw TemplateError(Where(node.offset_debug()) + "there is no component " + Quoted(node.name()));
  // A component that the object already has, mostly from a nested template, is changed and not added again.
  const auto& present = object.GetComponents();
  const auto same = std::ranges::find_if(present, [&](const auto& c) { return &c->GetClass() == type; });
  m_added.push_back({node, same == present.end() ? &object.Add(type->make(), *type) : same->get()});
}

void TemplateReader::Fill(const Added& added)
{
  m_filled = added;
  FillFields(added.node, added.component->GetClass().fields, added.component);
}

static const Field& FindField(std::span<const Field> fields, std::string_view name)
{
  const auto found = std::ranges::find(fields, name, &Field::name);
  if (found == fields.end())
    throw TemplateError("there is no such field");
  return *found;
}

void TemplateReader::FillFields(pugi::xml_node node, std::span<const Field> fields, void* owner)
{
  for (const pugi::xml_attribute& attribute : node.attributes()) {
    AtField(node, attribute.name(), [&] {
      const Field& field = FindField(fields, attribute.name());
      FillFromText(attribute.value(), field.type(), field.In(owner));
    });
  }
  for (const pugi::xml_node child : node.children()) {
    const Field* field = nullptr;
    AtField(child, "", [&] { field = &FindField(fields, child.name()); });
    FillFromElement(child, field->type(), field->In(owner));
  }
  for (const Field& field : fields) {
    if (field.type().kind == Kind::Reference && !field.type().reference.get(field.In(owner)))
      AtField(node, field.name, [&] { FindByOwnName(field, owner); });
  }
}

// Sets a reference without a value to the nearest object that has the name of the field.
void TemplateReader::FindByOwnName(const Field& field, void* owner) const
{
  SceneObject& object = m_filled.component->GetObject();
  const ValueType& type = field.type();
  Tracked* const target = FindPath(object, field.name, type);
  if (!target && type.reference.required)
    throw TemplateError(Quoted(object.name) + " has no suitable child " + Quoted(field.name));
  type.reference.set(field.In(owner), target);
}

void TemplateReader::FillFromText(std::string_view text, const ValueType& type, void* value)
{
  if (type.kind == Kind::Reference) {
    CountOne();
    SceneObject& object = m_filled.component->GetObject();
    Tracked* const below = FindPath(object, text, type);
    Tracked* const target = below ? below : FindPath(*m_top, text, type);
    if (!target)
      throw TemplateError(Quoted(object.name) + " has no suitable child " + Quoted(text));
    type.reference.set(value, target);
  } else if (type.kind == Kind::List) {
    type.list.clear(value);
    while (!text.empty()) {
      const std::size_t end = std::min(text.find(','), text.size());
      std::string_view entry = text.substr(0, end);
      entry.remove_prefix(std::min(entry.find_first_not_of(' '), entry.size()));
      FillFromText(entry, type.list.element(), type.list.add(value));
      text.remove_prefix(std::min(end + 1, text.size()));
    }
  } else {
    ReadValue(text, type, value);
  }
}

// Reads a value from an XML element. Lists and maps contain an element for each entry, records have fields;
// every other value stands in the attribute "value".
void TemplateReader::FillFromElement(pugi::xml_node node, const ValueType& type, void* value)
{
  if (type.kind == Kind::List) {
    type.list.clear(value);
    for (const pugi::xml_node entry : node.children())
      FillFromElement(entry, type.list.element(), type.list.add(value));
  } else if (type.kind == Kind::Map) {
    type.map.clear(value);
    for (pugi::xml_node entry : node.children()) {
      void* added = nullptr;
      AtField(entry, "key", [&] {
        added = type.map.add(value, entry.attribute("key").value());
        if (!added)
          throw TemplateError("this is not a valid key");
      });
      entry.remove_attribute("key");
      FillFromElement(entry, type.map.element(), added);
    }
  } else if (type.kind == Kind::Shared) {
    FillFromElement(node, type.shared.element(), type.shared.make(value));
  } else if (type.kind == Kind::Record && type.fields) {
    FillFields(node, type.fields(), value);
  } else {
    AtField(node, "value", [&] { FillFromText(node.attribute("value").value(), type, value); });
  }
}

}  // namespace engine
