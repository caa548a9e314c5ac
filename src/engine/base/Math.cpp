#include "engine/base/Math.h"

#include <charconv>
#include <cstdint>
#include <cstdio>
#include <limits>
#include <numbers>

namespace engine {

template <class T, class... Format>
static bool ReadNumber(std::string_view text, T& value, Format... format)
{
  const auto [end, error] = std::from_chars(text.begin(), text.end(), value, format...);
  return error == std::errc() && end == text.end();
}

int ReadNumbers(std::string_view text, std::span<float> numbers)
{
  std::size_t count = 0;
  while (true) {
    text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
    if (text.empty())
      return count;
    const std::string_view word = text.substr(0, text.find(' '));
    if (count == numbers.size() || !ReadNumber(word, numbers[count++]))
      return -1;
    text.remove_prefix(word.size());
  }
}

template <class Vector, float Vector::*... axes>
static bool ReadVector(std::string_view text, Vector& value)
{
  float numbers[sizeof...(axes)];
  if (ReadNumbers(text, numbers) != int(sizeof...(axes)))
    return false;
  int i = 0;
  ((value.*axes = numbers[i++]), ...);
  return true;
}

bool FromText(std::string_view text, Vec2& value)
{
  return ReadVector<Vec2, &Vec2::x, &Vec2::y>(text, value);
}

bool FromText(std::string_view text, Vec3& value)
{
  return ReadVector<Vec3, &Vec3::x, &Vec3::y, &Vec3::z>(text, value);
}

bool FromText(std::string_view text, Vec4& value)
{
  return ReadVector<Vec4, &Vec4::x, &Vec4::y, &Vec4::z, &Vec4::w>(text, value);
}

bool FromText(std::string_view text, Color& value)
{
  std::uint32_t number = 0;
  if ((text.size() != 7 && text.size() != 9) || text[0] != '#' || !ReadNumber(text.substr(1), number, 16))
    return false;
  if (text.size() == 7)
    number = number << 8 | 255;
  const auto share = [&](int shift) { return (number >> shift & 255) / 255.0f; };
  value = {share(24), share(16), share(8), share(0)};
  return true;
}

static std::string WriteNumber(float number)
{
  char text[64];
  return {text, std::to_chars(text, std::end(text), number).ptr};
}

std::string ToText(Vec2 value)
{
  return WriteNumber(value.x) + " " + WriteNumber(value.y);
}

std::string ToText(Vec3 value)
{
  return ToText(Vec2(value)) + " " + WriteNumber(value.z);
}

std::string ToText(Color value)
{
  const Color32 bytes = value;
  char text[10];
  std::snprintf(text, sizeof text, "#%02x%02x%02x%02x", bytes.r, bytes.g, bytes.b, bytes.a);
  return text;
}

Rect Rect::Intersection(const Rect& o) const
{
  const Vec2 min{std::max(x, o.x), std::max(y, o.y)};
  const Vec2 max{std::min(x + width, o.x + o.width), std::min(y + height, o.y + o.height)};
  return Between(min, {std::max(min.x, max.x), std::max(min.y, max.y)});
}

Rect Rect::Union(const Rect& o) const
{
  return Between({std::min(x, o.x), std::min(y, o.y)},
                 {std::max(x + width, o.x + o.width), std::max(y + height, o.y + o.height)});
}

// Returns "to" minus "from", clamped to 0 ... INT_MAX, since rectangles in files can contain any numbers.
static int Length(int from, std::int64_t to)
{
  return int(std::clamp<std::int64_t>(to - from, 0, std::numeric_limits<int>::max()));
}

RectInt RectInt::Intersection(const RectInt& o) const
{
  const int left = std::max(x, o.x), bottom = std::max(y, o.y);
  return {left, bottom, Length(left, std::min(Right(), o.Right())), Length(bottom, std::min(Top(), o.Top()))};
}

RectInt RectInt::Union(const RectInt& o) const
{
  if (IsEmpty())
    return o;
  if (o.IsEmpty())
    return *this;
  const int left = std::min(x, o.x), bottom = std::min(y, o.y);
  return {left, bottom, Length(left, std::max(Right(), o.Right())), Length(bottom, std::max(Top(), o.Top()))};
}

static Vec3 Cross(Vec3 a, Vec3 b)
{
  return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}

Matrix Matrix::Inverse() const
{
  const Vec3 rowX = Cross(y, z), rowY = Cross(z, x), rowZ = Cross(x, y);
  const float volume = x.x * rowX.x + x.y * rowX.y + x.z * rowX.z;
  // A matrix that flattens space has no inverse; the result then maps every point to the origin.
  const float k = volume == 0 ? 0 : 1 / volume;
  Matrix inverse{Vec3{rowX.x, rowY.x, rowZ.x} * k,
                 Vec3{rowX.y, rowY.y, rowZ.y} * k,
                 Vec3{rowX.z, rowY.z, rowZ.z} * k,
                 {}};
  inverse.origin = inverse.Turn(origin) * -1;
  return inverse;
}

Matrix Matrix::From(Vec3 position, Vec3 rotation, Vec3 scale)
{
  const float radian = std::numbers::pi_v<float> / 180;
  const float sx = std::sin(rotation.x * radian), cx = std::cos(rotation.x * radian);
  const float sy = std::sin(rotation.y * radian), cy = std::cos(rotation.y * radian);
  const float sz = std::sin(rotation.z * radian), cz = std::cos(rotation.z * radian);
  const Matrix aboutX{{1, 0, 0}, {0, cx, sx}, {0, -sx, cx}, {}};
  const Matrix aboutY{{cy, 0, -sy}, {0, 1, 0}, {sy, 0, cy}, {}};
  const Matrix aboutZ{{cz, sz, 0}, {-sz, cz, 0}, {0, 0, 1}, {}};
  const Matrix turned = aboutY * aboutX * aboutZ;
  return {turned.x * scale.x, turned.y * scale.y, turned.z * scale.z, position};
}

}  // namespace engine
