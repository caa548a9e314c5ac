#include "engine/animation/AnimationNode.h"

#include <algorithm>
#include <pugixml.hpp>
#include <stdexcept>

namespace engine {

AnimationNode AnimationNode::Parse(const std::string& fileName, const std::string& xml)
{
  // "lines" is the line number at the offset "counted". Both only increase, as elements come in the order of
  // the file.
  std::ptrdiff_t counted = 0, lines = 1;
  const auto place = [&](std::ptrdiff_t offset) {
    // The parser's offsets refer to its UTF-8 copy, which can be longer than a text in UTF-16.
    offset = std::min(offset, std::ssize(xml));
    lines += std::count(xml.begin() + counted, xml.begin() + std::max(counted, offset), '\n');
    counted = std::max(counted, offset);
    return "animations/" + fileName + ".xml:" + std::to_string(lines) + ": ";
  };
  constexpr int deepest = 100, most = 10'000;
  int count = 0;
  const auto copy = [&](const auto& copy, pugi::xml_node from, int depth) -> AnimationNode {
    if (depth > deepest || ++count > most)
      throw std::runtime_error(place(from.offset_debug()) + "there are too many elements");
    AnimationNode node;
    node.m_name = from.name();
    node.m_place = place(from.offset_debug());
    for (const auto attribute : from.attributes())
      node.m_attributes.push_back({attribute.name(), attribute.value()});
    for (const auto child : from.children())
      node.m_children.push_back(copy(copy, child, depth + 1));
    return node;
  };
  pugi::xml_document document;
  if (const auto result = document.load_buffer(xml.data(), xml.size()); !result)
    throw std::runtime_error(place(result.offset) + result.description());
  return copy(copy, document.document_element(), 1);
}

void AnimationNode::Fail(const std::string& what) const
{
  throw std::runtime_error(m_place + m_name + ": " + what);
}

const AnimationNode::Attribute* AnimationNode::Find(std::string_view name) const
{
  const auto found = std::ranges::find(m_attributes, name, &Attribute::name);
  if (found == m_attributes.end())
    return nullptr;
  found->read = true;
  return &*found;
}

bool AnimationNode::Has(std::string_view attribute) const
{
  return Find(attribute) != nullptr;
}

std::string AnimationNode::GetText(std::string_view attribute) const
{
  const Attribute* const found = Find(attribute);
  return found ? found->value : "";
}

KeyFrames::Value AnimationNode::Get(std::string_view attribute, const KeyFrames::Value& usual,
                                    const KeyFrames::ValueReader& readValue) const
{
  const Attribute* const found = Find(attribute);
  KeyFrames::Value value = usual;
  if (found && !readValue(found->value, value))
    Fail("'" + found->value + "' is not a valid value for '" + found->name + "'");
  return value;
}

float AnimationNode::GetNumber(std::string_view attribute, float usual) const
{
  return Get(attribute, {usual}, KeyFrames::ReadNumber)[0];
}

Vec2 AnimationNode::GetVector(std::string_view attribute, Vec2 usual) const
{
  const auto value = Get(attribute, {usual.x, usual.y}, KeyFrames::ReadVector);
  return {value[0], value[1]};
}

KeyFrames AnimationNode::GetKeys(std::string_view attribute, Ease usualEase,
                                 const KeyFrames::ValueReader& readValue) const
{
  try {
    return KeyFrames::Read(GetText(attribute), usualEase, readValue);
  } catch (const std::runtime_error& error) {
    Fail(std::string(attribute) + ": " + error.what());
  }
}

Ease AnimationNode::GetEase() const
{
  const std::string name = Has("ease") ? GetText("ease") : "InOutSine";
  for (const Enumerator& ease : EnumeratorsOf(std::type_identity<Ease>{})) {
    if (ease.name == name)
      return Ease(ease.value);
  }
  Fail("there is no ease '" + name + "'");
}

void AnimationNode::CheckAllRead() const
{
  for (const Attribute& attribute : m_attributes) {
    if (!attribute.read)
      Fail("unknown attribute '" + attribute.name + "'");
  }
  for (const AnimationNode& child : m_children)
    child.CheckAllRead();
}

}  // namespace engine
