#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "sample/SampleContent.h"
#include "sample/SampleRequest.h"

namespace vessa {

// Everything that a method needs to answer a request.
struct SampleQuestion {
  const SampleContent& content;
  const SampleRequest& request;
  DateTime today;  // the client's date, or a later day that it requests
  DateTime now;    // the client's local time
  std::function<std::int64_t(const std::string& name, std::int64_t count)> addToCounter;

  const std::string& operator[](std::string_view param) const { return request.Get(param); }
};

// A method of the API. Each feature has its methods in methods/FEATURE.cpp, and SampleApi.cpp lists all
// files.
struct SampleMethod {
  std::string_view name;
  std::string_view verb;
  std::string_view version;
  // parameters that the method needs besides the common ones, which are listed in SampleApi.cpp
  std::vector<std::string_view> params;
  // Returns null if nothing was found. If there is no function, the answer is the content's file
  // api/NAME.json.
  JsonValue (*answer)(const SampleQuestion&) = nullptr;
};

namespace methods {
std::vector<SampleMethod> GetAll();  // the methods from all files
}

}  // namespace vessa
