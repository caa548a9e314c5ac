#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"

namespace engine {

class Texture;

enum class Blend : std::int32_t { Alpha, Premultiplied, Additive, Opaque };

using Matrix4 = std::array<float, 16>;  // by columns
Matrix4 ToMatrix4(const Matrix& matrix);

// Named values for a shader. Setting an equal value is free; a change draws a new frame.
class ShaderValues {
public:
  void SetNumber(std::string_view name, float value) { SetVector(name, {value, 0, 0, 0}); }
  void SetVector(std::string_view name, Vec4 value);
  void SetColor(std::string_view name, Color value) { SetVector(name, {value.r, value.g, value.b, value.a}); }
  // The shader also gets name + "_ST": scale and offset of the coordinates.
  void SetTexture(std::string_view name, std::shared_ptr<Texture> texture, Vec2 scale = {1, 1},
                  Vec2 offset = {});

  float GetNumber(std::string_view name) const { return GetVector(name).x; }
  Vec4 GetVector(std::string_view name) const;  // zeros where it was never set
  Color GetColor(std::string_view name) const;
  std::shared_ptr<Texture> GetTexture(std::string_view name) const;
  void Clear();

  static int NameId(std::string_view name);  // the same for equal names

protected:
  void NoteChange();

private:
  friend class Renderer;
  friend class DrawList;
  template <class T>
  struct Named {
    int name;
    T value;
  };
  template <class T>
  void Set(std::vector<Named<T>>& list, std::string_view name, const T& value);
  template <class T>
  static const T* Find(const std::vector<Named<T>>& list, int name)
  {
    const auto found = std::ranges::find(list, name, &Named<T>::name);
    return found == list.end() ? nullptr : &found->value;
  }

  std::vector<Named<Vec4>> m_vectors;
  std::vector<Named<std::shared_ptr<Texture>>> m_textures;
  unsigned m_version = 0;  // differs wherever the values can differ
};

// How something is drawn: a shader of assets/shaders by its name, its keywords and its values. A shader is
// one file, which ShaderFile.h describes; each combination of its keywords is compiled when it is first
// drawn. Materials are shared: copy one before changing it for a single user.
class Material : public ShaderValues {
public:
  explicit Material(std::string shader) : m_shader(std::move(shader)) {}

  const std::string& GetShader() const { return m_shader; }
  void SetKeyword(std::string_view keyword, bool on);
  bool HasKeyword(std::string_view keyword) const;
  void SetBlend(Blend blend);  // instead of the shader's own
  Blend GetBlend() const;
  bool HasProperty(std::string_view name) const;  // whether the shader declares a value of this name

  // Seen by all shaders that declare them.
  static ShaderValues& Global();

private:
  friend class Renderer;
  std::string m_shader;
  std::vector<std::string> m_keywords;  // in alphabetical order
  std::optional<Blend> m_blend;
};

}  // namespace engine
