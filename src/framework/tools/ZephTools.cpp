#include "framework/tools/ZephTools.h"

#include <charconv>
#include <cmath>
#include <numbers>

#include "engine/base/Log.h"
#include "framework/tools/ParseHelper.h"
#include "framework/tools/StaticTool.h"

namespace vessa {

static char ToLower(char letter)
{
  return letter >= 'A' && letter <= 'Z' ? char(letter - 'A' + 'a') : letter;
}

static bool IsSameName(std::string_view a, std::string_view b, bool ignoreCase)
{
  return ignoreCase ? std::ranges::equal(a, b, {}, ToLower, ToLower) : a == b;
}

bool ZephTools::ReadEnumerator(std::string_view text, std::span<const Enumerator> members, bool ignoreCase,
                               std::int64_t& value)
{
  text = ParseHelper::Trim(text);
  for (const Enumerator& member : members) {
    if (IsSameName(text, member.name, ignoreCase)) {
      value = member.value;
      return true;
    }
  }
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  return error == std::errc() && end == text.data() + text.size();
}

void ZephTools::LogEnumError(std::string_view text)
{
  Log::Error("Enum try parse error '" + std::string(text) + "' names no member");
}

std::vector<std::int64_t> ZephTools::SortByValue(std::span<const Enumerator> members)
{
  std::vector<std::int64_t> values;
  for (const Enumerator& member : members)
    values.push_back(member.value);
  std::ranges::sort(values, {}, [](std::int64_t value) { return std::uint64_t(value); });
  return values;
}

float ZephTools::Remap_Clamp(float inMin, float inMax, float outMin, float outMax, float value)
{
  const float mapped = StaticTool::Remap(inMin, inMax, outMin, outMax, value);
  return std::clamp(mapped, std::min(outMin, outMax), std::max(outMin, outMax));
}

static constexpr double degree = std::numbers::pi / 180;

Vec2 ZephTools::Rotation(Vec2 point, Vec2 centre, float angle)
{
  const double sine = std::sin(angle * degree), cosine = std::cos(angle * degree);
  const double x = point.x - centre.x, y = point.y - centre.y;
  return {float(cosine * x + sine * y + centre.x), float(cosine * y - sine * x + centre.y)};
}

float ZephTools::GetAngleByVector(Vec2 first, Vec2 second)
{
  const double cross = double(first.x) * second.y - double(first.y) * second.x;
  const double dot = double(first.x) * second.x + double(first.y) * second.y;
  return float(std::atan2(std::abs(cross), dot) / degree);
}

bool ZephTools::IsVArrayContainedSmallTrans(const std::array<Vec3, 4>& big, const std::array<Vec3, 4>& small)
{
  enum { lowerLeft, upperLeft, upperRight, lowerRight };
  return big[lowerLeft].x <= small[lowerRight].x && big[lowerRight].x >= small[lowerLeft].x &&
         big[upperLeft].y >= small[lowerLeft].y && big[lowerLeft].y <= small[upperLeft].y;
}

}  // namespace vessa
