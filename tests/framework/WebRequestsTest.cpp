/*
 * Checks web requests against a transport inside the process, so no network is needed. The path of
 * each address selects the answer, and callbacks collect what arrives while the test steps the
 * application. Answers are tied to an owner and stop when it is destroyed.
 */
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/drawing/Texture.h"
#include "engine/kit/StepFor.h"
#include "engine/net/HttpClient.h"
#include "engine/net/InProcessTransport.h"
#include "framework/formats/AsyncLoads.h"

using namespace vessa;

namespace {

// Addresses without a special ending echo the method and body, which shows what was really sent.
// The slow answer is an empty text that takes two seconds.
InProcessAnswer Answer(const HttpRequest& request)
{
  InProcessAnswer answer;
  answer.status = 200;
  if (request.url.ends_with("/list"))
    answer.body = "[1,2]";
  else if (request.url.ends_with("/picture"))
    answer.body = EncodePng(Pixels(3, 2));
  else if (request.url.ends_with("/missing"))
    answer.status = 404;
  else if (request.url.ends_with("/slow"))
    answer.delay = 2;
  else
    answer.body = request.method + " " + request.body;
  return answer;
}

class WebRequestsTest : public testing::Test {
protected:
  WebRequestsTest() { HttpClient::SetTransport("web.test", std::make_shared<InProcessTransport>(Answer)); }

  static std::string Url(const std::string& path) { return "https://web.test/" + path; }
  // Tells three results apart: a text in quotes, "failed" for one with an error, and "nothing" for
  // one with neither.
  StaticTool::TextAnswer Note()
  {
    return [this](const Result<std::string>& text) {
      notes.push_back(text ? "'" + *text + "'" : text.error.empty() ? "nothing" : "failed");
    };
  }
  std::vector<std::string> NotesAfter(float seconds)
  {
    StepFor(app, seconds);
    return std::exchange(notes, {});
  }

  Application app;
  std::unique_ptr<Tracked> owner = std::make_unique<Tracked>();
  std::vector<std::string> notes;
};

using Notes = std::vector<std::string>;

}  // namespace

TEST_F(WebRequestsTest, AnswerOnceEvenOnErrorsAndTimeouts)
{
  StaticTool::Get(owner.get(), Url("text"), 5, Note());
  // The answer never arrives within the call itself, only in a later frame.
  EXPECT_EQ(notes, Notes());
  EXPECT_EQ(NotesAfter(1), Notes{"'GET '"});
  StaticTool::Post(owner.get(), Url("text"), {{"a b", "1&2"}}, 5, Note());
  // Names and values are escaped, otherwise the & in the value would begin a new field.
  EXPECT_EQ(NotesAfter(1), Notes{"'POST a%20b=1%262'"});
  StaticTool::Get(owner.get(), Url("missing"), 5, Note());
  EXPECT_EQ(NotesAfter(1), Notes{"failed"});
  StaticTool::Get(owner.get(), Url("slow"), 1, Note());
  // A timeout gives an empty text and no error. Four seconds are long enough for the late answer
  // to show up as a second note if it were passed on.
  EXPECT_EQ(NotesAfter(4), Notes{"''"});
  StaticTool::Get(owner.get(), Url("slow"), 0, Note());
  EXPECT_EQ(NotesAfter(0.1f), Notes{"''"});
  StaticTool::Get(owner.get(), Url("text"), 5, Note());
  owner.reset();
  EXPECT_EQ(NotesAfter(1), Notes());
}

TEST_F(WebRequestsTest, LoadRecordsAndPictures)
{
  std::vector<std::optional<std::vector<int>>> lists;
  const auto addList = [&](std::optional<std::vector<int>> list) { lists.push_back(std::move(list)); };
  for (const char* path : {"list", "text", "missing"}) {
    AsyncTaskHelper::LoadWeb_Get<std::vector<int>>(owner.get(), Url(path), addList, 5);
    NotesAfter(1);
  }
  // A body that isn't a list and a failed request both give an empty optional, so the callback
  // still runs once for each request.
  EXPECT_EQ(lists,
            (std::vector<std::optional<std::vector<int>>>{std::vector{1, 2}, std::nullopt, std::nullopt}));

  std::vector<int> widths;
  const auto addWidth = [&](std::shared_ptr<Texture> picture) {
    widths.push_back(picture ? picture->GetWidth() : 0);
  };
  AsyncTaskHelper::LoadWebPicture(owner.get(), Url("picture"), addWidth);
  NotesAfter(1);
  AsyncTaskHelper::LoadWebPicture(owner.get(), Url("text"), addWidth);
  NotesAfter(1);
  AsyncTaskHelper::LoadWebPicture(owner.get(), Url("picture"), addWidth).Abort();
  NotesAfter(1);
  // The picture is three wide. A body that is no picture gives null, and so does an aborted load,
  // whose callback still runs.
  EXPECT_EQ(widths, (std::vector{3, 0, 0}));
}
