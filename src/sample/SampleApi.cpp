#include "sample/SampleApi.h"

#include <algorithm>

namespace vessa {

namespace methods {

// Each function is in the file of the same name in sample/methods/.
std::vector<SampleMethod> activities(), ads(), bulletins(), collections(), config(), counters(), flip(),
    gallery(), news(), pictures(), season(), signin(), support();

std::vector<SampleMethod> GetAll()
{
  std::vector<SampleMethod> all;
  for (const std::vector<SampleMethod>& some :
       {activities(), ads(), bulletins(), collections(), config(), counters(), flip(), gallery(), news(),
        pictures(), season(), signin(), support()})
    all.insert(all.end(), some.begin(), some.end());
  return all;
}

}  // namespace methods

namespace {

constexpr std::string_view commonParams[] = {"os_type",   "game_ver",    "register_ver", "register_date",
                                             "game_date", "game_actDay", "group_id",     "channel",
                                             "user_id",   "install_ts"};

// Returns what is wrong with the request, or an empty text.
std::string FindMistake(const SampleMethod& method, const std::string& version, const SampleRequest& request)
{
  if (request.verb != method.verb)
    return "the HTTP method must be " + std::string(method.verb);
  if (version != method.version)
    return "the version must be " + std::string(method.version);
  std::vector<std::string_view> needed(std::begin(commonParams), std::end(commonParams));
  needed.insert(needed.end(), method.params.begin(), method.params.end());
  for (const std::string_view param : needed) {
    if (!request.Has(param))
      return "missing parameter " + std::string(param);
  }
  return "";
}

}  // namespace

SampleApi::Answer SampleApi::Call(const SampleRequest& request, DateTime now)
{
  // The path is /normalApi/VERSION/METHOD.
  const std::size_t last = request.path.rfind('/');
  const std::size_t before = last == 0 ? 0 : request.path.rfind('/', last - 1);
  const auto method = std::ranges::find(m_methods, request.path.substr(last + 1), &SampleMethod::name);
  if (method == m_methods.end())
    return {.status = 404, .error = "no such method"};
  const std::string version = request.path.substr(before + 1, last - before - 1);
  if (const std::string mistake = FindMistake(*method, version, request); !mistake.empty())
    return {.status = 400, .error = std::string(method->name) + ": " + mistake};

  // A request for a later day gets the answer of that day.
  DateTime day = now.Date();
  DateTime::Parse(request.Get("start_date"), "yyyyMMdd", day);
  day = std::max(day, now.Date());
  const SampleQuestion question{
      m_content, request, day, now,
      [this](const std::string& name, std::int64_t count) { return AddToCounter(name, count); }};
  if (method->answer)
    return {.data = method->answer(question)};
  return {.data = m_content.GetDocument("api/" + std::string(method->name) + ".json", day)};
}

std::int64_t SampleApi::AddToCounter(const std::string& name, std::int64_t count)
{
  const std::lock_guard lock(m_mutex);
  return m_counters[name] += count;
}

}  // namespace vessa
