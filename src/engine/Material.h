#pragma once

#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Math.h"

namespace engine {

class Texture;

enum class Blend : std::int32_t { Alpha, Premultiplied, Additive, Opaque };

using Matrix4 = std::array<float, 16>;  // by columns

// Named values for a shader. Setting an equal value is free; a change draws a new frame.
class ShaderValues {
public:
  void SetNumber(std::string_view name, float value) { SetVector(name, {value, 0, 0, 0}); }
  void SetVector(std::string_view name, Vec4 value);
  void SetColor(std::string_view name, Color value) { SetVector(name, {value.r, value.g, value.b, value.a}); }
  void SetMatrix(std::string_view name, const Matrix4& value);
  // The shader also gets name + "_ST": scale and offset of the coordinates.
  void SetTexture(std::string_view name, std::shared_ptr<Texture> texture, Vec2 scale = {1, 1},
                  Vec2 offset = {});

  float GetNumber(std::string_view name) const { return GetVector(name).x; }
  Vec4 GetVector(std::string_view name) const;  // zeros where it was never set
  Color GetColor(std::string_view name) const;
  std::shared_ptr<Texture> GetTexture(std::string_view name) const;
  void Clear();

private:
  friend class Renderer;
  struct Number {
    std::string name;
    Vec4 value;
  };
  struct Square {
    std::string name;
    Matrix4 value;
  };
  struct Image {
    std::string name;
    std::shared_ptr<Texture> value;
  };
  std::vector<Number> m_numbers;
  std::vector<Square> m_matrices;
  std::vector<Image> m_images;
  unsigned m_changes = 0;
};

// How something is drawn: a shader of assets/shaders by its name, its keywords and its values. A shader is
// one file with "#pragma" lines for blending and keywords; each combination is compiled when it is first
// drawn. Materials are shared: copy one before changing it for a single user.
class Material : public ShaderValues {
public:
  explicit Material(std::string shader) : m_shader(std::move(shader)) {}

  const std::string& GetShader() const { return m_shader; }
  void SetKeyword(std::string_view keyword, bool on);
  bool HasKeyword(std::string_view keyword) const;
  void SetBlend(Blend blend) { m_blend = blend; }
  Blend GetBlend() const { return m_blend; }
  // Whether the shader declares a value of this name; false without drawing.
  bool HasProperty(std::string_view name) const;

  // Seen by all shaders that declare them.
  static ShaderValues& Global();

private:
  friend class Renderer;
  std::string m_shader;
  std::vector<std::string> m_keywords;  // in alphabetical order
  Blend m_blend = Blend::Alpha;
};

}  // namespace engine
