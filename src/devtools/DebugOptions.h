#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <variant>
#include <vector>

#include "framework/Engine.h"

namespace vessa {

enum class DebugCategory : std::int32_t { Base, Prop, Date, Ad, Season };

// A debug option for developers. If its functions can't do something, they throw an exception with a readable
// message.
struct DebugOption {
  struct Button {
    std::function<void()> press;
  };
  struct Number {
    int min = 0, max = 0, step = 1;
    std::function<int()> get;
    std::function<void(int)> set;
  };
  struct Text {
    std::function<std::string()> get;
    std::function<void(const std::string&)> set;  // empty: the text can only be read
  };

  DebugCategory category{};
  int order = 0;  // position within its category
  std::string name;
  std::string label;
  std::variant<Button, Number, Text> kind;
};

// The debug options, which developers can read and change while the game runs. They are shown in the debug
// console; scripts use them with the word "debug", and tests with Do(). Each feature adds its options in
// options/FEATURE.cpp.
namespace DebugOptions {

void Add(std::vector<DebugOption> options);
std::vector<const DebugOption*> GetAll();  // returns all options in the order of the debug console

// Executes a line such as "AddDay" or "Time 2024-12-24 20:00". Returns an error message, or an empty text.
std::string Do(const std::string& line);
std::string GetValue(const DebugOption& option);  // returns "" if there is no value to read
std::string Describe();                           // lists all options with their values

void ShowMessage(const std::string& text);  // shows a toast

}  // namespace DebugOptions

}  // namespace vessa
