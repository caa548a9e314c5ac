#pragma once

#include <functional>
#include <string>
#include <vector>

#include "framework/Singleton.h"
#include "sdk/SDKRecords.h"

namespace vessa {

// A picture or film that goes along with a letter.
struct SelectFileData {
  std::string fileName;  // without its folder
  std::string thumbnailFilePath;
  std::string filePath;
  ImagePickFileType fileType{};
  std::int64_t fileLength = 0;
};

struct FeedBackRequestData {
  std::int64_t id = 0;  // comes back with the answer
  std::string email;
  std::string des;  // as HTML
  std::vector<SelectFileData> files;
  std::function<void(std::int64_t id, bool success)> onfinish;  // once
};

// Sends the players' letters to the helpdesk, which makes a ticket of each. They go on their way though the
// form that wrote them has closed, and its files were deleted.
class FeedBackDataUpLoader_New : public Singleton<FeedBackDataUpLoader_New> {
public:
  // It waits as long as anything moves on the line.
  void UpLoadFeedBackData(FeedBackRequestData requestData);
};

// The same with little patience: a letter whose files take too long goes once more without them.
class FeedBackDataUpLoader : public Singleton<FeedBackDataUpLoader> {
public:
  void UpLoadFeedBackData(FeedBackRequestData requestData);
};

}  // namespace vessa
