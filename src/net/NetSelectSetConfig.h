#pragma once

#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/base/Reflect.h"
#include "framework/Engine.h"

namespace vessa {

// A curated set of pictures.
struct NetSelectSetConfig {
  std::string id;
  int type = 0;
  DateTime unlockDate;
  DateTime startNewTime;  // first and last day on which the set is marked as new
  DateTime endNewTime;
  std::string title;  // title and des are keys of translated texts
  std::string des;
  std::string listPic;  // listPic and detailPic are names of images
  std::string detailPic;
  std::vector<std::string> picList;
};
REFLECT(NetSelectSetConfig, id, type, unlockDate, startNewTime, endNewTime, title, des, listPic, detailPic,
        picList)

}  // namespace vessa
