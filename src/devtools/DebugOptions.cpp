#include "devtools/DebugOptions.h"

#include <algorithm>
#include <stdexcept>
#include <tuple>

#include "engine/base/PerRun.h"
#include "framework/tools/ParseHelper.h"
#include "ui/windows/Panel_CommonTipView.h"

namespace vessa {

static PerRun<std::vector<DebugOption>> table;

void DebugOptions::Add(std::vector<DebugOption> options)
{
  std::ranges::move(options, std::back_inserter(*table));
}

std::vector<const DebugOption*> DebugOptions::GetAll()
{
  std::vector<const DebugOption*> options;
  for (const DebugOption& option : *table)
    options.push_back(&option);
  std::ranges::stable_sort(
      options, {}, [](const DebugOption* option) { return std::tuple(option->category, option->order); });
  return options;
}

static void Use(const DebugOption& option, const std::string& value)
{
  if (const auto* const button = std::get_if<DebugOption::Button>(&option.kind)) {
    if (!value.empty())
      throw std::runtime_error(option.name + " is a button and takes no value");
    button->press();
  } else if (const auto* const number = std::get_if<DebugOption::Number>(&option.kind)) {
    constexpr int none = std::numeric_limits<int>::min();
    const int wanted = ParseHelper::TryParseInt(value, none);
    if (wanted == none)
      throw std::runtime_error(option.name + " needs a number");
    number->set(std::clamp(wanted, number->min, number->max));
  } else if (const auto& set = std::get<DebugOption::Text>(option.kind).set) {
    set(value);
  } else {
    throw std::runtime_error(option.name + " is read-only");
  }
}

std::string DebugOptions::Do(const std::string& line)
{
  const std::size_t space = std::min(line.find(' '), line.size());
  const auto option = std::ranges::find(*table, line.substr(0, space), &DebugOption::name);
  if (option == table->end())
    return "There is no option '" + line.substr(0, space) + "'";
  try {
    Use(*option, std::string(ParseHelper::Trim(line.substr(space))));
  } catch (const std::exception& mistake) {
    return mistake.what();
  }
  return "";
}

std::string DebugOptions::GetValue(const DebugOption& option)
{
  if (const auto* const number = std::get_if<DebugOption::Number>(&option.kind))
    return std::to_string(number->get());
  const auto* const text = std::get_if<DebugOption::Text>(&option.kind);
  return text && text->get ? text->get() : "";
}

std::string DebugOptions::Describe()
{
  std::string text;
  for (const DebugOption* const option : GetAll()) {
    const std::string value = GetValue(*option);
    text += option->name + "  " + option->label + (value.empty() ? "" : " [" + value + "]") + "\n";
  }
  return text;
}

void DebugOptions::ShowMessage(const std::string& text)
{
  Panel_CommonTipView::ShowView(text);
}

}  // namespace vessa
