#include "analytics/StepRecord.h"

#include "engine/base/Json.h"

namespace vessa {

static bool IsStep(int step)
{
  return step >= 0 && step < 64;
}

void StepRecord::Set(const Stored& stored)
{
  *this = StepRecord();
  m_places.reserve(stored.size());
  for (const auto& [name, steps] : stored) {
    m_places.emplace(name, m_state.steps.size());
    m_state.names += ToJson(name) + "\n";
    m_state.steps.push_back(steps.actInt.MultipleIntValue);
  }
}

bool StepRecord::Has(const std::string& name, int step) const
{
  const auto place = m_places.find(name);
  return IsStep(step) && place != m_places.end() && (m_state.steps[place->second] >> step & 1) != 0;
}

bool StepRecord::Add(const std::string& name, int step)
{
  if (!IsStep(step) || Has(name, step))
    return false;
  const auto [place, isNew] = m_places.emplace(name, m_state.steps.size());
  if (isNew) {
    m_state.names += ToJson(name) + "\n";
    m_state.steps.push_back(0);
  }
  m_state.steps[place->second] |= std::uint64_t(1) << step;
  return true;
}

std::function<std::string()> StepRecord::GetWriter() const
{
  return [state = std::make_shared<const State>(m_state)] {
    const auto& [names, steps] = *state;
    std::string json = "{";
    std::size_t begin = 0;
    for (const std::uint64_t bits : steps) {
      const std::size_t end = names.find('\n', begin);
      json += (begin > 0 ? "," : "") + names.substr(begin, end - begin) +
              ":{\"actInt\":{\"MultipleIntValue\":" + std::to_string(bits) + "}}";
      begin = end + 1;
    }
    return json + "}";
  };
}

}  // namespace vessa
