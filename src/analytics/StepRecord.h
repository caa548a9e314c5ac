#pragma once

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

namespace vessa {

// Which steps, numbered 0 to 63, are done for which names, such as pictures.
class StepRecord {
public:
  struct Bits {
    std::uint64_t MultipleIntValue = 0;
  };
  struct Steps {
    Bits actInt;
  };
  using Stored = std::unordered_map<std::string, Steps>;  // as files have it

  void Set(const Stored& stored);
  bool Has(const std::string& name, int step) const;
  bool Add(const std::string& name, int step);  // false: it was there already, or is no step
  // Makes the file's text of the present state, on any thread.
  std::function<std::string()> GetWriter() const;

private:
  struct State {
    std::string names;  // as JSON, each with a line end: quicker to copy than thousands of texts
    std::vector<std::uint64_t> steps;  // in the same order
  };
  State m_state;
  std::unordered_map<std::string, std::size_t> m_places;
};
REFLECT(StepRecord::Bits, MultipleIntValue)
REFLECT(StepRecord::Steps, actInt)

}  // namespace vessa
