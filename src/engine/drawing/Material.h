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

using Matrix4 = std::array<float, 16>;  // 4 x 4 matrix in column-major order
Matrix4 ToMatrix4(const Matrix& matrix);

// Named values for a shader. A changed value makes the next frame be drawn anew; setting an equal value does
// nothing.
class ShaderValues {
public:
  void SetNumber(std::string_view name, float value) { SetVector(name, {value, 0, 0, 0}); }
  void SetVector(std::string_view name, Vec4 value);
  void SetColor(std::string_view name, Color value) { SetVector(name, {value.r, value.g, value.b, value.a}); }
  // The shader also receives a vector called name + "_ST", with the scale and the offset of the texture
  // coordinates.
  void SetTexture(std::string_view name, std::shared_ptr<Texture> texture, Vec2 scale = {1, 1},
                  Vec2 offset = {});

  float GetNumber(std::string_view name) const { return GetVector(name).x; }
  Vec4 GetVector(std::string_view name) const;  // returns zeros if the value isn't set
  Color GetColor(std::string_view name) const;
  std::shared_ptr<Texture> GetTexture(std::string_view name) const;
  void Clear();

  static int NameId(std::string_view name);  // converts a name to a number, which is the same for equal names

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
  // Number of the last change, unique in this process. Equal versions mean equal values.
  unsigned m_version = 0;
};

// How something is drawn: the name of a shader in assets/shaders, its keywords and its values. ShaderFile.h
// describes the shader files. Each combination of keywords is compiled when it is first drawn, or before by
// ShadersAhead. Materials are shared, so copy a material before changing it for one object.
class Material : public ShaderValues {
public:
  explicit Material(std::string shader) : m_shader(std::move(shader)) {}

  const std::string& GetShader() const { return m_shader; }
  void SetKeyword(std::string_view keyword, bool on);
  bool HasKeyword(std::string_view keyword) const;
  void SetBlend(Blend blend);  // overrides the blend mode of the shader
  Blend GetBlend() const;
  bool HasProperty(std::string_view name) const;  // whether the shader declares a value of this name

  // Values for all shaders. A value of the same name in a material has priority.
  static ShaderValues& Global();

private:
  friend class Renderer;
  std::string m_shader;
  std::vector<std::string> m_keywords;  // sorted keywords that are switched on
  std::optional<Blend> m_blend;
};

}  // namespace engine
