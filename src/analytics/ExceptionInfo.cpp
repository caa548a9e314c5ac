#include "analytics/ExceptionInfo.h"

#include <optional>

#include "framework/tools/ParseHelper.h"

namespace vessa::GameException {

static constexpr std::string_view space = " \t\n\v\f\r";

struct TypedText {
  std::string name, text;
};

// Splits "Name: text". The name can't contain spaces.
static std::optional<TypedText> SplitName(std::string_view text)
{
  const std::size_t wordEnd = std::min(text.find_first_of(space), text.size());
  const std::size_t colon = text.substr(0, wordEnd).rfind(':');
  if (colon == text.npos || colon == 0)
    return std::nullopt;
  return TypedText{std::string(text.substr(0, colon)),
                   std::string(ParseHelper::Trim(text.substr(colon + 1)))};
}

static std::string Mend(std::string text, std::initializer_list<std::pair<const char*, const char*>> changes)
{
  for (const auto& [old, by] : changes)
    text = ParseHelper::Replace(std::move(text), old, by);
  return std::string(ParseHelper::Trim(text));
}

static ExceptionInfo ParseUnhandled(const TypedText& typed, std::string stack)
{
  const std::size_t dot = typed.name.rfind('.');
  ExceptionInfo info{dot == std::string::npos || dot == 0 ? typed.name : typed.name.substr(dot + 1),
                     typed.text, std::move(stack)};
  if (const std::size_t at = typed.text.find(" at "); at != std::string::npos && at > 0) {
    info.reason = typed.text.substr(0, at);
    info.stack += "\n" + Mend(typed.text.substr(at + 3),
                              {{" at ", "\n"}, {"in <filename unknown>:0", ""}, {"[0x00000]", ""}});
  }
  static constexpr std::string_view traceback = "stack traceback:";
  const std::size_t trace = typed.text.find(traceback);
  if (info.name == "LuaScriptException" && typed.text.find(".lua") != std::string::npos &&
      trace != std::string::npos && trace > 0) {
    info.reason = typed.text.substr(0, trace);
    info.stack += "\n" + Mend(typed.text.substr(trace + traceback.size()), {{" [", " \n["}});
  }
  return info;
}

static ExceptionInfo ParseTyped(LogType type, std::string_view condition, const std::string& stackTrace)
{
  static constexpr std::string_view unhandled = "Unhandled Exception:";
  if (type == LogType::Exception && condition.find("Exception") != condition.npos) {
    if (const auto typed = SplitName(condition))
      return {typed->name, typed->text, stackTrace};
  } else if (type == LogType::Error && condition.starts_with(unhandled)) {
    condition.remove_prefix(unhandled.size());
    condition.remove_prefix(std::min(condition.find_first_not_of(space), condition.size()));
    if (const auto typed = SplitName(condition))
      return ParseUnhandled(*typed, stackTrace);
  }
  return {.stack = stackTrace};
}

ExceptionInfo ParseException(LogType type, const std::string& condition, const std::string& stackTrace)
{
  static constexpr const char* names[] = {"EngineError", "EngineAssert", "EngineException"};
  ExceptionInfo info = ParseTyped(type, condition, stackTrace);
  if (info.name.empty())
    info.name = names[int(type)];
  if (info.reason.empty())
    info.reason = condition;
  return info;
}

int TransVersionToInt(const std::string& version)
{
  const auto parts = ParseHelper::Split(version, '.');
  if (parts.size() < 3)
    return -1;
  std::string digits;
  for (int i = 0; i < 3; ++i)
    digits += parts[i].empty() ? "0" : parts[i];
  return ParseHelper::TryParseInt(digits, 0);
}

}  // namespace vessa::GameException
