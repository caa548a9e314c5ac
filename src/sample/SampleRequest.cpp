#include "sample/SampleRequest.h"

#include <algorithm>

#include "engine/base/Codec.h"
#include "engine/base/Json.h"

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

// Returns the text in quotes after NAME=.
static std::string ReadQuoted(std::string_view head, std::string_view name)
{
  const std::string mark = " " + std::string(name) + "=\"";
  const std::size_t start = head.find(mark);
  if (start == head.npos)
    return "";
  head.remove_prefix(start + mark.size());
  return UrlDecode(head.substr(0, head.find('"')));
}

static void ReadParts(std::string_view body, const std::string& boundary, SampleRequest& request)
{
  constexpr std::string_view lineEnd = "\r\n", headEnd = "\r\n\r\n", type = "Content-Type: ";
  const std::string line = "--" + boundary;
  std::size_t start = body.find(line);
  while (start != body.npos) {
    start += line.size() + lineEnd.size();
    const std::size_t end = body.find("\r\n" + line, start), text = body.find(headEnd, start);
    if (end == body.npos || text >= end)
      return;
    const std::string_view head = body.substr(start, text - start);
    const std::string_view bytes = body.substr(text + headEnd.size(), end - text - headEnd.size());
    const std::size_t typeStart = head.find(type);
    if (typeStart == head.npos)
      request.params.emplace_back(ReadQuoted(head, "name"), bytes);
    else
      request.files.push_back({ReadQuoted(head, "name"), ReadQuoted(head, "filename"),
                               std::string(head.substr(typeStart + type.size())), bytes.size(),
                               Md5::Hex(bytes)});
    start = end + lineEnd.size();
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
  const std::string_view type = FindHeader(request.headers, "Content-Type");
  constexpr std::string_view multipart = "multipart/form-data; boundary=";
  JsonValue document;
  if (type == "application/x-www-form-urlencoded")
    ReadFields(request.body, params);
  else if (type.starts_with(multipart))
    ReadParts(request.body, std::string(type.substr(multipart.size())), *this);
  else if (type == "application/json" && FromJson(request.body, document))
    for (const auto& [name, value] : document.GetMembers())
      params.emplace_back(name, value.ToText());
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
