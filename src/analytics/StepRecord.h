#pragma once

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

namespace vessa {

// Stores for each name, such as a picture's, which steps are done. Steps are numbers from 0 to 63.
class StepRecord {
public:
  struct Bits {
    std::uint64_t MultipleIntValue = 0;
  };
  struct Steps {
    Bits actInt;
  };
  using Stored = std::unordered_map<std::string, Steps>;  // format used in files

  void Set(const Stored& stored);
  bool Has(const std::string& name, int step) const;
  // Returns false if the step was already stored or isn't between 0 and 63.
  bool Add(const std::string& name, int step);
  // Returns a function that creates the file's text from the current state. It can be called on any thread.
  std::function<std::string()> GetWriter() const;

private:
  struct State {
    // all names as JSON texts, one per line, because one text is copied much faster than thousands
    std::string names;
    std::vector<std::uint64_t> steps;  // bits of the done steps, in the order of "names"
  };
  State m_state;
  std::unordered_map<std::string, std::size_t> m_places;
};
REFLECT(StepRecord::Bits, MultipleIntValue)
REFLECT(StepRecord::Steps, actInt)

}  // namespace vessa
