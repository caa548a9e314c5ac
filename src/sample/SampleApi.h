#pragma once

#include <map>
#include <mutex>
#include <string>

#include "sample/SampleMethod.h"

namespace vessa {

// The methods of the sample server's API. Thread-safe.
class SampleApi {
public:
  struct Answer {
    int status = 200;  // other than 200: an HTTP error, explained by "error"
    JsonValue data;    // null: nothing was found
    std::string error = {};
  };

  explicit SampleApi(const SampleContent& content) : m_content(content) {}
  Answer Call(const SampleRequest& request, DateTime now);

private:
  std::int64_t AddToCounter(const std::string& name, std::int64_t count);

  const SampleContent& m_content;
  const std::vector<SampleMethod> m_methods = methods::GetAll();
  std::mutex m_mutex;
  std::map<std::string, std::int64_t> m_counters;
};

}  // namespace vessa
