#include "sample/SampleServer.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Codec.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "framework/formats/StringExtension.h"
#include "framework/tools/GameUtil.h"
#include "framework/tools/ParseHelper.h"
#include "loading/ImageData.h"
#include "packages/PackageManifest.h"

namespace vessa {

static HttpAnswer Refuse(int status, const std::string& reason)
{
  return {.status = status, .headers = {{"Content-Type", "text/plain"}}, .body = reason};
}

// Returns the client's local time. Its date can differ from the server's because of the time zone, or because
// developers have moved the clock.
static DateTime GetNow(const SampleRequest& request, double localTime)
{
  const DateTime now = DateTime::FromUnixSeconds(localTime);
  DateTime date = now.Date();
  DateTime::Parse(request.Get("game_date"), "yyyyMMdd", date);
  return date + (now - now.Date());
}

void SampleServer::SetTime(double unixTime, int utcOffset)
{
  m_time = unixTime;
  m_utcOffset = utcOffset;
}

static void Spoil(InProcessAnswer& answer, SampleFault fault)
{
  if (fault.refuses) {
    answer = {};
    answer.failure = HttpFailure::Connection;
    answer.error = "The connection was refused";
  } else if (fault.status != 0) {
    static_cast<HttpAnswer&>(answer) = Refuse(fault.status, "a fault on purpose");
  }
  if (fault.body)
    answer.body = std::move(*fault.body);
  if (fault.encrypts) {
    answer.body = StringExtension::EncryptServer(answer.body);
    answer.headers.emplace_back("is-encryption", "true");
  }
  answer.delay = fault.delay;
  answer.cutAfter = fault.cutAfter;
}

InProcessAnswer SampleServer::Answer(const HttpRequest& request)
{
  SampleRequest read(request);
  InProcessAnswer answer;
  static_cast<HttpAnswer&>(answer) = read.path.starts_with("/normalApi/") ? AnswerMethod(read)
                                     : read.path == "/api/v2/tickets"     ? AnswerTicket(request, read)
                                                                          : AnswerFile(read.path);
  Spoil(answer, TakeFault(read));
  // Clients of the API announce support for gzip in the header User-Agent.
  const bool canUnpack = FindHeader(request.headers, "User-Agent") == "gzip";
  if (canUnpack && answer.cutAfter < 0 && answer.body.size() > 1000) {
    answer.body = Gzip::Pack(answer.body);
    answer.headers.emplace_back("Content-Encoding", "gzip");
  }
  read.status = answer.status;
  const std::lock_guard lock(m_mutex);
  m_log.push_back(std::move(read));
  return answer;
}

HttpAnswer SampleServer::AnswerMethod(const SampleRequest& request)
{
  const double now = m_time;
  SampleApi::Answer answer;
  if (!Log::Guard("The built-in server can't answer " + request.path,
                  [&] { answer = m_api.Call(request, GetNow(request, now + m_utcOffset)); }))
    answer = {.status = 500, .error = "the log tells why"};
  if (answer.status != 200)
    return Refuse(answer.status, answer.error);

  JsonValue envelope;
  if (answer.data.IsNull()) {
    envelope.Set("errorCode", 404);
    envelope.Set("errorMsg", "there is no such thing");
  } else {
    envelope.Set("data", AddHashes(answer.data));
  }
  envelope.Set("utcTime", std::int64_t(now));
  envelope.Set("utcMTime", std::int64_t(now * 1000));
  envelope.Set("serverCostTime", "1");
  return {.status = 200, .headers = {{"Content-Type", "application/json"}}, .body = ToJson(envelope)};
}

// Checks a ticket like a real helpdesk: credential, required fields and email address.
HttpAnswer SampleServer::AnswerTicket(const HttpRequest& request, const SampleRequest& read)
{
  if (FindHeader(request.headers, "Authorization") != "Basic " + Settings::Get("helpdesk-credential"))
    return Refuse(401, "who are you?");
  for (const char* const field : {"email", "subject", "description", "priority", "status"}) {
    if (read.Get(field).empty())
      return Refuse(422, std::string("without ") + field);
  }
  return GameUtil::IsEmail(read.Get("email")) ? HttpAnswer{.status = 201, .body = "{}"}
                                              : Refuse(422, "nobody can answer there");
}

// Whether each part of the path is a plain name, so that the path can't lead out of the folder.
static bool IsBelowFolder(std::string_view path)
{
  return std::ranges::none_of(ParseHelper::Split(path, '/'),
                              [](std::string_view part) { return SafeName(part).empty(); });
}

HttpAnswer SampleServer::AnswerFile(const std::string& path)
{
  auto bytes = ReadFile(path.substr(std::min<std::size_t>(1, path.size())));
  if (!bytes)
    return Refuse(404, "there is no such file");
  return {
      .status = 200, .headers = {{"Content-Type", "application/octet-stream"}}, .body = std::move(*bytes)};
}

// Converts the path of a package's file on the CDN, such as DIRazuza/QVX/Android/EasterEgg/v15/version or
// .../Android/CommonActivity/egg/v2/version, into a path in the content. The version folder is ignored:
// clients always get the current files. Other paths are returned unchanged.
static std::string FindPackage(const std::string& path)
{
  // Names of packages by the names of their folders, where these differ.
  static const std::map<std::string_view, std::string_view> otherNames{
      {"Test", "ZephTest"}, {"Main", "Season"}, {"Common", "SeasonCommon"}};
  const auto parts = ParseHelper::Split(path, '/');
  if (!path.starts_with("DIRazuza/QVX/") || parts.size() < 6)
    return path;
  const std::string_view folder = parts[parts.size() - 3];
  const auto other = otherNames.find(folder);
  return Format("packages/{0}/{1}", other == otherNames.end() ? folder : other->second, parts.back());
}

std::optional<std::string> SampleServer::ReadFile(const std::string& path)
{
  {
    const std::lock_guard lock(m_mutex);
    if (const auto found = m_files.find(path); found != m_files.end())
      return found->second;
  }
  if (!IsBelowFolder(path))
    return std::nullopt;
  return path.starts_with("release/") ? ReadBackup(path) : m_content.read("files/" + FindPackage(path));
}

// Returns a backup image with which clients repair a picture: release/1.0/Frame/ID.png or
// .../Colorful/ID.jpg. Both images are taken from the picture's file.
std::optional<std::string> SampleServer::ReadBackup(const std::string& path)
{
  const auto parts = ParseHelper::Split(path, '/');
  const std::string name(parts.back().substr(0, parts.back().rfind('.')));
  const std::string file =
      m_content.GetRecord(name, DateTime::FromUnixSeconds(m_time))["picAssets"]["picNpic"]["url"].GetText();
  const auto bytes = file.empty() ? std::nullopt : m_content.read("files/" + file);
  const auto picture = bytes ? ImageDataParser::ToImageData(*bytes) : std::nullopt;
  if (!picture)
    return std::nullopt;
  const std::string& image =
      parts[parts.size() - 2] == "Colorful" ? picture->imageOriginalColorBytes : picture->imageBytes;
  return image.empty() ? std::nullopt : std::optional(image);
}

std::string SampleServer::GetHash(const std::string& url)
{
  const std::string path = url.substr(0, url.find('?'));
  {
    const std::lock_guard lock(m_mutex);
    if (const auto found = m_hashes.find(path); found != m_hashes.end())
      return found->second;
  }
  const auto bytes = ReadFile(path);
  const std::string hash = bytes ? Base64::Encode(Md5::Digest(*bytes)) : "";
  const std::lock_guard lock(m_mutex);
  return m_hashes[path] = hash;
}

// Returns the member that holds the hash of a file: "md5" for "url", "listPicMd5" for "listPicPath". Empty:
// the member doesn't name a file.
static std::string NameOfHash(std::string_view member)
{
  constexpr std::pair<std::string_view, std::string_view> endings[] = {
      {"url", "md5"}, {"path", "md5"}, {"Url", "Md5"}, {"Path", "Md5"}};
  for (const auto& [ending, hash] : endings) {
    if (member.ends_with(ending))
      return std::string(member.substr(0, member.size() - ending.size())) + std::string(hash);
  }
  return "";
}

JsonValue SampleServer::AddHashes(const JsonValue& value)
{
  if (value.IsList()) {
    JsonValue::List elements;
    for (const JsonValue& element : value.GetElements())
      elements.push_back(AddHashes(element));
    return elements;
  }
  if (!value.IsObject())
    return value;
  JsonValue::Object members;
  for (const auto& [name, member] : value.GetMembers())
    members.push_back({name, AddHashes(member)});
  JsonValue result = std::move(members);
  for (const auto& [name, member] : value.GetMembers()) {
    const std::string hash = NameOfHash(name);
    if (!hash.empty() && !member.GetText().empty())
      result.Set(hash, GetHash(member.GetText()));
  }
  return result;
}

void SampleServer::AddFault(SampleFault fault)
{
  const std::lock_guard lock(m_mutex);
  m_faults.push_back(std::move(fault));
}

void SampleServer::ClearFaults()
{
  const std::lock_guard lock(m_mutex);
  m_faults.clear();
}

SampleFault SampleServer::TakeFault(const SampleRequest& request)
{
  const std::lock_guard lock(m_mutex);
  for (std::size_t i = m_faults.size(); i-- > 0;) {
    const bool fits = (m_faults[i].host.empty() || m_faults[i].host == request.host) &&
                      request.path.find(m_faults[i].path) != std::string::npos;
    if (!fits)
      continue;
    SampleFault fault = m_faults[i];
    if (fault.times == 1)
      m_faults.erase(m_faults.begin() + i);
    else if (fault.times > 1)
      --m_faults[i].times;
    return fault;
  }
  return {};
}

void SampleServer::SetFile(const std::string& path, std::string bytes)
{
  const std::lock_guard lock(m_mutex);
  m_files[path] = std::move(bytes);
  m_hashes.erase(path);
}

void SampleServer::SetPackage(const std::string& folder, const std::map<std::string, std::string>& bundles)
{
  PackageManifest manifest;
  for (const auto& [file, bytes] : bundles) {
    manifest.bundles.push_back({file, std::int64_t(bytes.size()), Md5::Hex(bytes)});
    SetFile(folder + "/" + file, bytes);
  }
  const std::string json = ToJson(manifest);
  SetFile(folder + "/manifest.json", json);
  SetFile(folder + "/version", Md5::Hex(json));
}

std::vector<SampleRequest> SampleServer::TakeLog()
{
  const std::lock_guard lock(m_mutex);
  return std::exchange(m_log, {});
}

SampleTransport::SampleTransport(std::shared_ptr<SampleServer> server)
    : InProcessTransport([server](const HttpRequest& request) { return server->Answer(request); }),
      m_server(server)
{
}

void SampleTransport::Start(const std::shared_ptr<HttpTransfer>& transfer)
{
  m_server->SetTime(Clock::DeviceTime(), Clock::UtcOffset());
  InProcessTransport::Start(transfer);
}

}  // namespace vessa
