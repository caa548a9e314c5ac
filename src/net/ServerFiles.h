#pragma once

#include <string>
#include <vector>

#include "framework/Singleton.h"

namespace vessa {

struct TempData_BasePicture;

// An image of the screens that the server supplies.
struct ServerImage {
  std::string name;
  std::string path;
  std::string md5;
};

// All files that an answer of the server names.
struct ServerFiles {
  std::vector<const TempData_BasePicture*> pictures;  // valid during the call
  std::vector<ServerImage> images;
  bool hasBundles = false;  // also those of animated pictures
};

// Raised for each answer that names files, whatever it is about.
extern Event<ServerFiles> onServerFiles;

// Reads the files out of all records on the hub GameResponse::NetLoad.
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
