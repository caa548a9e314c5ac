#include "engine/drawing/Material.h"

#include <algorithm>
#include <map>

#include "engine/base/PerRun.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/ShaderFile.h"
#include "engine/drawing/Texture.h"

namespace engine {

Matrix4 ToMatrix4(const Matrix& m)
{
  return {m.x.x, m.x.y, m.x.z, 0, m.y.x,      m.y.y,      m.y.z,      0,
          m.z.x, m.z.y, m.z.z, 0, m.origin.x, m.origin.y, m.origin.z, 1};
}

int ShaderValues::NameId(std::string_view name)
{
  static std::map<std::string, int, std::less<>> ids;
  const auto known = ids.find(name);
  return known != ids.end() ? known->second : ids.emplace(name, int(ids.size())).first->second;
}

void ShaderValues::NoteChange()
{
  static unsigned lastVersion = 0;
  m_version = ++lastVersion;
  DrawList::NoteChange();
}

template <class T>
void ShaderValues::Set(std::vector<Named<T>>& list, std::string_view name, const T& value)
{
  const int id = NameId(name);
  const auto known = std::ranges::find(list, id, &Named<T>::name);
  if (known == list.end())
    list.push_back({id, value});
  else if (known->value == value)
    return;
  else
    known->value = value;
  NoteChange();
}

void ShaderValues::SetVector(std::string_view name, Vec4 value)
{
  Set(m_vectors, name, value);
}

void ShaderValues::SetTexture(std::string_view name, std::shared_ptr<Texture> texture, Vec2 scale,
                              Vec2 offset)
{
  Set(m_textures, name, texture);
  SetVector(std::string(name) + "_ST", {scale.x, scale.y, offset.x, offset.y});
}

Vec4 ShaderValues::GetVector(std::string_view name) const
{
  const Vec4* const value = Find(m_vectors, NameId(name));
  return value ? *value : Vec4();
}

Color ShaderValues::GetColor(std::string_view name) const
{
  const Vec4 value = GetVector(name);
  return {value.x, value.y, value.z, value.w};
}

std::shared_ptr<Texture> ShaderValues::GetTexture(std::string_view name) const
{
  const auto* const texture = Find(m_textures, NameId(name));
  return texture ? *texture : nullptr;
}

void ShaderValues::Clear()
{
  m_vectors.clear();
  m_textures.clear();
  NoteChange();
}

void Material::SetKeyword(std::string_view keyword, bool on)
{
  const auto place = std::ranges::lower_bound(m_keywords, keyword);
  const bool isOn = place != m_keywords.end() && *place == keyword;
  if (on == isOn)
    return;
  if (on)
    m_keywords.emplace(place, keyword);
  else
    m_keywords.erase(place);
  NoteChange();
}

bool Material::HasKeyword(std::string_view keyword) const
{
  return std::ranges::binary_search(m_keywords, keyword);
}

void Material::SetBlend(Blend blend)
{
  if (m_blend == blend)
    return;
  m_blend = blend;
  NoteChange();
}

Blend Material::GetBlend() const
{
  return m_blend.value_or(ShaderFile::Get(m_shader).blend);
}

bool Material::HasProperty(std::string_view name) const
{
  return ShaderFile::Get(m_shader).values.contains(name);
}

ShaderValues& Material::Global()
{
  static PerRun<ShaderValues> values;
  return *values;
}

}  // namespace engine
