#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "sample/SampleContent.h"
#include "sample/SampleRequest.h"

namespace vessa {

// What a method has to work with.
struct SampleQuestion {
  const SampleContent& content;
  const SampleRequest& request;
  DateTime today;  // of the phone, or the later day that it asks for
  DateTime now;    // of the phone
  std::function<std::int64_t(const std::string& name, std::int64_t count)> addToCounter;

  const std::string& operator[](std::string_view param) const { return request.Get(param); }
};

// A method of the API. Features have theirs in methods/FEATURE.cpp, and SampleApi.cpp lists them.
struct SampleMethod {
  std::string_view name;
  std::string_view verb;
  std::string_view version;
  std::vector<std::string_view> params;  // beside those that all methods have
  // Null: there is no answer to that. Without a function it is always that of the content's file.
  JsonValue (*answer)(const SampleQuestion&) = nullptr;
};

namespace methods {
std::vector<SampleMethod> GetAll();  // of all files
}

}  // namespace vessa
