#include "engine/Material.h"

#include <algorithm>

#include "engine/Application.h"
#include "engine/Texture.h"

namespace engine {

template <class List>
static auto* FindNamed(List& list, std::string_view name)
{
  const auto found = std::ranges::find_if(list, [&](const auto& entry) { return entry.name == name; });
  return found == list.end() ? nullptr : &*found;
}

template <class List, class Value>
static void SetNamed(List& list, std::string_view name, const Value& value, unsigned& changes)
{
  auto* const entry = FindNamed(list, name);
  if (entry && entry->value == value)
    return;
  if (entry)
    entry->value = value;
  else
    list.push_back({std::string(name), value});
  ++changes;
}

void ShaderValues::SetVector(std::string_view name, Vec4 value)
{
  SetNamed(m_numbers, name, value, m_changes);
}

void ShaderValues::SetMatrix(std::string_view name, const Matrix4& value)
{
  SetNamed(m_matrices, name, value, m_changes);
}

void ShaderValues::SetTexture(std::string_view name, std::shared_ptr<Texture> texture, Vec2 scale,
                              Vec2 offset)
{
  SetNamed(m_images, name, texture, m_changes);
  SetVector(std::string(name) + "_ST", {scale.x, scale.y, offset.x, offset.y});
}

Vec4 ShaderValues::GetVector(std::string_view name) const
{
  const Number* const number = FindNamed(m_numbers, name);
  return number ? number->value : Vec4();
}

Color ShaderValues::GetColor(std::string_view name) const
{
  const Vec4 value = GetVector(name);
  return {value.x, value.y, value.z, value.w};
}

std::shared_ptr<Texture> ShaderValues::GetTexture(std::string_view name) const
{
  const Image* const image = FindNamed(m_images, name);
  return image ? image->value : nullptr;
}

void ShaderValues::Clear()
{
  m_numbers.clear();
  m_matrices.clear();
  m_images.clear();
  ++m_changes;
}

void Material::SetKeyword(std::string_view keyword, bool on)
{
  const auto place = std::ranges::lower_bound(m_keywords, keyword);
  const bool isOn = place != m_keywords.end() && *place == keyword;
  if (on && !isOn)
    m_keywords.emplace(place, keyword);
  else if (!on && isOn)
    m_keywords.erase(place);
}

bool Material::HasKeyword(std::string_view keyword) const
{
  return std::ranges::binary_search(m_keywords, keyword);
}

bool Material::HasProperty(std::string_view) const
{
  return false;
}

ShaderValues& Material::Global()
{
  static PerRun<ShaderValues> values;
  return *values;
}

}  // namespace engine
