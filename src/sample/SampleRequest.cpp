#include "sample/SampleRequest.h"

#include <algorithm>

namespace vessa {

static void ReadFields(std::string_view text, HttpRequest::Fields& fields)
{
  while (!text.empty()) {
    const std::string_view field = text.substr(0, text.find('&'));
    text.remove_prefix(std::min(field.size() + 1, text.size()));
    const std::size_t sign = std::min(field.find('='), field.size());
    const std::string_view value = field.substr(std::min(sign + 1, field.size()));
    fields.emplace_back(UrlDecode(field.substr(0, sign)), UrlDecode(value));
  }
}

SampleRequest::SampleRequest(const HttpRequest& request) : verb(request.method)
{
  std::string_view url = request.url;
  if (const std::size_t scheme = url.find("://"); scheme != url.npos)
    url.remove_prefix(scheme + 3);
  host = url.substr(0, url.find_first_of("/?"));
  url.remove_prefix(host.size());
  path = UrlDecode(url.substr(0, url.find('?')));
  url.remove_prefix(std::min(url.find('?'), url.size()));
  if (!url.empty())
    ReadFields(url.substr(1), params);
  if (FindHeader(request.headers, "Content-Type") == "application/x-www-form-urlencoded")
    ReadFields(request.body, params);
}

bool SampleRequest::Has(std::string_view param) const
{
  return std::ranges::find(params, param, &HttpRequest::Fields::value_type::first) != params.end();
}

const std::string& SampleRequest::Get(std::string_view param) const
{
  static const std::string none;
  const auto found = std::ranges::find(params, param, &HttpRequest::Fields::value_type::first);
  return found == params.end() ? none : found->second;
}

}  // namespace vessa
