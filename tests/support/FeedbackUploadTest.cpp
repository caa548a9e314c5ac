#include <gtest/gtest.h>

#include <limits>

#include "engine/app/Application.h"
#include "engine/base/Codec.h"
#include "engine/files/Files.h"
#include "engine/net/HttpClient.h"
#include "sample/SampleServer.h"
#include "support/FeedBackDataUpLoader.h"

using namespace vessa;

namespace {

std::string MakeBytes(int size, unsigned seed)
{
  std::string bytes(size, '\0');
  for (char& byte : bytes)
    byte = char((seed = seed * 1103515245 + 12345) >> 16);
  return bytes;
}

class FeedbackUpload : public testing::Test {
protected:
  FeedbackUpload() { HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server)); }

  SelectFileData AddFile(const std::string& name, const std::string& bytes,
                         ImagePickFileType type = ImagePickFileType::Image)
  {
    const std::string path = "Picked/" + std::to_string(++m_files) + "/" + name;
    Files::Save(path, bytes);
    Files::WaitForAll();
    return {name, "", path, type, std::int64_t(bytes.size())};
  }
  template <class Uploader = FeedBackDataUpLoader_New>
  void Send(std::vector<SelectFileData> files = {})
  {
    ++m_sent;
    Uploader::Instance()->UpLoadFeedBackData(
        {m_sent, "anna@my-mail.de", text, std::move(files),
         [this](std::int64_t id, bool success) { answers.emplace_back(id, success); }});
  }
  bool Wait(float seconds = 62)
  {
    return app.StepUntil([this] { return std::int64_t(answers.size()) == m_sent; }, seconds);
  }

  Application app;
  const std::shared_ptr<SampleServer> server = std::make_shared<SampleServer>(SampleContent{});
  const std::string text = "\"Wo ist\" die letzte Fläche?<br>--part\r\n--\r\n猫 & Co.";
  std::vector<std::pair<std::int64_t, bool>> answers;

private:
  std::int64_t m_sent = 0;
  int m_files = 0;
};

}  // namespace

TEST_F(FeedbackUpload, ReportsSuccessOrFailureOnce)
{
  const std::string ticket = "/api/v2/tickets";
  const struct {
    SampleFault fault;
    bool arrives;
  } cases[] = {{{.path = "nothing"}, true},
               {{.path = ticket, .status = 200}, false},
               {{.path = ticket, .status = 422}, false},
               {{.path = ticket, .delay = std::numeric_limits<double>::infinity()}, false},
               {{.path = ticket, .refuses = true}, false},
               {{.path = ticket, .cutAfter = 0}, false}};
  for (const bool hasFile : {false, true}) {
    for (const auto& [fault, arrives] : cases) {
      SCOPED_TRACE(&fault - &cases[0].fault);
      answers.clear();
      server->ClearFaults();
      server->AddFault(fault);
      Send(hasFile ? std::vector{AddFile("a.png", "1234")} : std::vector<SelectFileData>());
      ASSERT_TRUE(app.StepUntil([this] { return !answers.empty(); }, 62));
      EXPECT_EQ(answers.front().second, arrives);
      app.StepUntil([] { return false; }, 1);
      EXPECT_EQ(answers.size(), 1u);
    }
  }
}

TEST_F(FeedbackUpload, SendsTextAndFilesUnchanged)
{
  Send();
  ASSERT_TRUE(Wait());
  const auto letters = server->TakeLog();
  ASSERT_EQ(letters.size(), 1u);
  HttpRequest::Fields fields = {{"tags", "[\"PelloraPro\"]"},
                                {"subject", "Player In-App Feedback"},
                                {"priority", "2"},
                                {"status", "2"},
                                {"email", "anna@my-mail.de"},
                                {"description", text}};
  EXPECT_EQ(letters[0].params, fields);

  using enum ImagePickFileType;
  const std::vector<std::string> bytes = {MakeBytes(4 << 20, 1), MakeBytes(4 << 20, 2), "", "\r\n--part",
                                          MakeBytes(100, 3)};
  const std::vector<SelectFileData> files = {AddFile("photo.png", bytes[0]), AddFile("photo.png", bytes[1]),
                                             AddFile("a \"quote\"\n.mp4", bytes[2], Video),
                                             AddFile("猫.gif", bytes[3], Gif),
                                             AddFile("x", bytes[4], Unknow)};
  Send(files);
  // The form deletes the attached files when it closes, which can happen before they are sent.
  for (const SelectFileData& file : files)
    Files::Delete(file.filePath);
  ASSERT_TRUE(Wait());
  EXPECT_TRUE(answers.back().second);
  const auto log = server->TakeLog();
  ASSERT_EQ(log.size(), 1u);
  fields = {{"email", "anna@my-mail.de"},
            {"subject", "Player In-App Feedback"},
            {"description", text},
            {"status", "2"},
            {"priority", "2"},
            {"tags[]", "PelloraPro"}};
  EXPECT_EQ(log[0].params, fields);
  ASSERT_EQ(log[0].files.size(), files.size());
  const char* const types[] = {"image/png", "image/png", "video/mpeg", "image/gif",
                               "application/octet-stream"};
  for (std::size_t i = 0; i < files.size(); ++i) {
    EXPECT_EQ(log[0].files[i].field, "attachments[]");
    EXPECT_EQ(log[0].files[i].name, files[i].fileName);
    EXPECT_EQ(log[0].files[i].type, types[i]);
    EXPECT_EQ(log[0].files[i].md5, Md5::Hex(bytes[i]));
  }
}

TEST_F(FeedbackUpload, FailsIfAFileIsMissing)
{
  Send({AddFile("a.png", "1"), {"b.png", "", "Picked/b.png", ImagePickFileType::Image, 1}});
  ASSERT_TRUE(Wait());
  EXPECT_FALSE(answers[0].second);
  EXPECT_TRUE(server->TakeLog().empty());
}

TEST_F(FeedbackUpload, DoesNotTimeOutOnASlowConnection)
{
  // A connection that sends 100 KB per second.
  struct SlowLine : HttpTransport {
    bool HasNetwork(const std::string&) override { return true; }
    void Start(const std::shared_ptr<HttpTransfer>& transfer) override { last = transfer; }
    void Step(float seconds)
    {
      if (!last || last->isFinished)
        return;
      last->sent =
          std::min(last->sent + std::int64_t(seconds * 100'000), std::int64_t(last->request.body.size()));
      if (last->sent == std::int64_t(last->request.body.size()))
        last->Finish({.status = 201});
    }
    std::shared_ptr<HttpTransfer> last;
  };
  const auto line = std::make_shared<SlowLine>();
  HttpClient::SetTransport("helpdesk.vessa.test", line);
  Send({AddFile("film.mp4", MakeBytes(20 << 20, 1), ImagePickFileType::Video)});
  for (int second = 0; second < 300 && answers.empty(); ++second) {
    app.StepUntil([] { return false; }, 1);
    line->Step(1);
  }
  ASSERT_EQ(answers.size(), 1u);
  EXPECT_TRUE(answers[0].second);
  EXPECT_FALSE(line->last->isUnwanted);
}

TEST_F(FeedbackUpload, UploaderWithTimeLimitRetriesWithoutFiles)
{
  server->AddFault({.path = "tickets", .times = 1, .delay = std::numeric_limits<double>::infinity()});
  Send<FeedBackDataUpLoader>({AddFile("a.png", "1234")});
  ASSERT_TRUE(Wait(70));
  EXPECT_TRUE(answers[0].second);
  auto log = server->TakeLog();
  ASSERT_EQ(log.size(), 2u);
  EXPECT_EQ(log[0].files.size(), 1u);
  EXPECT_EQ(log[1].files.size(), 0u);
  server->AddFault({.path = "tickets", .delay = std::numeric_limits<double>::infinity()});
  Send<FeedBackDataUpLoader>();
  ASSERT_TRUE(Wait(6));
  EXPECT_FALSE(answers[1].second);
}
