#include "support/FeedBackDataUpLoader.h"

#include <optional>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Pool.h"
#include "engine/files/ByteSource.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/net/HttpClient.h"

namespace vessa {

static constexpr char subject[] = "Player In-App Feedback", tag[] = "PelloraPro";
static constexpr int priority = 2, status = 2;

static HttpRequest MakeRequest(const std::string& url, const FeedBackRequestData& data,
                               const std::vector<HttpRequest::File>& files)
{
  if (!files.empty())
    return HttpRequest::PostMultipart(url,
                                      {{"email", data.email},
                                       {"subject", subject},
                                       {"description", data.des},
                                       {"status", std::to_string(status)},
                                       {"priority", std::to_string(priority)},
                                       {"tags[]", tag}},
                                      files);
  JsonValue ticket;
  ticket.Set("tags", JsonValue::List{tag});
  ticket.Set("subject", subject);
  ticket.Set("priority", priority);
  ticket.Set("status", status);
  ticket.Set("email", data.email);
  ticket.Set("description", data.des);
  return HttpRequest::PostJson(url, ToJson(ticket));
}

static const char* GetMimeType(ImagePickFileType type)
{
  const char* const types[] = {"image/png", "video/mpeg", "image/gif"};
  const auto index = std::size_t(type);
  return index < std::size(types) ? types[index] : "application/octet-stream";
}

// Reads the attached files. Returns nullopt if one of them can't be read completely.
static std::optional<std::vector<HttpRequest::File>> ReadFiles(const std::vector<SelectFileData>& files,
                                                               const std::vector<ByteSource>& sources)
{
  std::vector<HttpRequest::File> read;
  for (std::size_t i = 0; i < files.size(); ++i) {
    std::string buffer;
    const auto bytes = sources[i].read ? sources[i].read(0, sources[i].size, buffer) : std::string_view();
    if (!sources[i].read || bytes.size() != sources[i].size) {
      Log::Warning("An attachment can't be read: " + files[i].fileName);
      return {};
    }
    read.push_back({"attachments[]", files[i].fileName, std::string(bytes), GetMimeType(files[i].fileType)});
  }
  return read;
}

// Sends a message. Its files are opened at once, because they may be deleted at any moment. A background
// thread then reads them.
static void Send(Ref<const Tracked> owner, std::shared_ptr<const FeedBackRequestData> data, double timeLimit,
                 std::function<void(const HttpAnswer&)> done)
{
  std::vector<ByteSource> sources;
  for (const SelectFileData& file : data->files)
    sources.push_back(Files::Open(file.filePath));
  const std::string url = "https://" + Settings::Get("helpdesk-host") + "/api/v2/tickets";
  const std::string credential = "Basic " + Settings::Get("helpdesk-credential");
  const auto make = [=, sources = std::move(sources)]() -> std::optional<HttpRequest> {
    const auto files = ReadFiles(data->files, sources);
    if (!files)
      return {};
    HttpRequest request = MakeRequest(url, *data, *files);
    request.headers.emplace_back("Authorization", credential);
    request.timeLimit = timeLimit;
    return request;
  };
  Pool::Run(owner, make, [owner, done = std::move(done)](std::optional<HttpRequest> request) {
    if (!request)
      return done({.failure = HttpFailure::Connection, .error = "There is nothing to send"});
    Log::Info("Submitting Request");
    HttpClient::Send(owner, std::move(*request), [done](const HttpAnswer& answer) {
      Log::Info("Status Code: " + std::to_string(answer.status) + " " + answer.error);
      done(answer);
    });
  });
}

static void Answer(const FeedBackRequestData& data, const HttpAnswer& answer)
{
  constexpr int created = 201;
  if (data.onfinish)
    data.onfinish(data.id, answer.status == created);
}

void FeedBackDataUpLoader_New::UpLoadFeedBackData(FeedBackRequestData requestData)
{
  const auto data = std::make_shared<const FeedBackRequestData>(std::move(requestData));
  Send(this, data, 0, [data](const HttpAnswer& answer) { Answer(*data, answer); });
}

void FeedBackDataUpLoader::UpLoadFeedBackData(FeedBackRequestData requestData)
{
  constexpr double patience = 5, patienceWithFiles = 60;
  const auto data = std::make_shared<const FeedBackRequestData>(std::move(requestData));
  const bool hasFiles = !data->files.empty();
  Send(this, data, hasFiles ? patienceWithFiles : patience, [this, data, hasFiles](const HttpAnswer& answer) {
    if (!hasFiles || answer.failure != HttpFailure::Timeout)
      return Answer(*data, answer);
    Log::Info("Retry upload without file");
    FeedBackRequestData rest = *data;
    rest.files.clear();
    UpLoadFeedBackData(std::move(rest));
  });
}

}  // namespace vessa
