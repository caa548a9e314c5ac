#pragma once

#include <functional>
#include <string>
#include <vector>

#include "framework/Singleton.h"
#include "sdk/SDKRecords.h"

namespace vessa {

// A picture or video that is attached to a message.
struct SelectFileData {
  std::string fileName;  // name without its folder
  std::string thumbnailFilePath;
  std::string filePath;
  ImagePickFileType fileType{};
  std::int64_t fileLength = 0;
};

// A player's message to the helpdesk.
struct FeedBackRequestData {
  std::int64_t id = 0;  // ID that is passed to onfinish
  std::string email;
  std::string des;  // text of the message, as HTML
  std::vector<SelectFileData> files;
  // called once, when the message was sent or has failed
  std::function<void(std::int64_t id, bool success)> onfinish;
};

// Sends messages from players to the helpdesk, which creates a ticket for each. The upload continues when the
// form is closed and its files are deleted.
class FeedBackDataUpLoader_New : public Singleton<FeedBackDataUpLoader_New> {
public:
  // Has no time limit: the upload continues as long as data is transferred.
  void UpLoadFeedBackData(FeedBackRequestData requestData);
};

// Like FeedBackDataUpLoader_New, but with a time limit. If the attachments take too long, sends the message
// again without them.
class FeedBackDataUpLoader : public Singleton<FeedBackDataUpLoader> {
public:
  void UpLoadFeedBackData(FeedBackRequestData requestData);
};

}  // namespace vessa
