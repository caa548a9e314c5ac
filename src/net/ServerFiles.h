#pragma once

#include <string>
#include <vector>

#include "framework/Singleton.h"

namespace vessa {

struct TempData_BasePicture;

// An image of the user interface that the server supplies.
struct ServerImage {
  std::string name;
  std::string path;
  std::string md5;
};

// All files that an answer of the server names.
struct ServerFiles {
  std::vector<const TempData_BasePicture*> pictures;  // valid only while the event is raised
  std::vector<ServerImage> images;
  bool hasBundles = false;  // whether to store the MD5s of animated pictures' bundles, too
};

// Raised for every answer that names files.
extern Event<ServerFiles> onServerFiles;

// Collects the files that are named in the records of GameResponse::NetLoad, and raises onServerFiles.
class ServerFilesReader : public Singleton<ServerFilesReader> {
protected:
  void OnInit() override;

private:
  template <class Args>
  void Listen(Event<Args>& event)
  {
    event.Subscribe(this, &ServerFilesReader::OnFinishLoad<Args>);
  }
  template <class Args>
  void OnFinishLoad(const Args& args);
};

}  // namespace vessa
