#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <variant>
#include <vector>

#include "framework/Engine.h"

namespace vessa {

enum class DebugCategory : std::int32_t { Base, Prop, Date, Ad, Season };

// One line of the developers' table. What can't be done is thrown as a sentence.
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
    std::function<void(const std::string&)> set;  // without it there is only something to read
  };

  DebugCategory category{};
  int order = 0;  // within its category
  std::string name;
  std::string label;
  std::variant<Button, Number, Text> kind;
};

// What developers can see and change while the game runs. The console shows this table, scripts play a line
// of it behind the word "debug", and tests call Do. Each feature brings its own lines, in
// options/FEATURE.cpp.
namespace DebugOptions {

void Add(std::vector<DebugOption> options);
std::vector<const DebugOption*> GetAll();  // as they stand in the console

// "AddDay", or "Time 2024-12-24 20:00". Returns why it wasn't done; empty: it was.
std::string Do(const std::string& line);
std::string GetValue(const DebugOption& option);  // empty for a button
std::string Describe();                           // a line for each

void ShowMessage(const std::string& text);  // a toast

}  // namespace DebugOptions

}  // namespace vessa
