#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/Json.h"
#include "framework/Engine.h"

namespace vessa {

// A file in which server data outlives the run, as JSON. Any thread may read and write it.
struct ServerArchive {
  std::string_view path;    // below the data folder
  std::string_view oldKey;  // of the preference in which older versions kept the text, enciphered

  // The record keeps its defaults where nothing can be read.
  template <class T>
  T Read(bool isOldVersion) const
  {
    T record;
    ReadText(isOldVersion, [&record](std::string_view json) { return FromJson(json, record); });
    return record;
  }
  // The writing thread makes the text.
  void Write(std::function<std::string()> make) const;

  // Whether an older version of this data set has stored what is there. From now on it counts as converted.
  static bool TakeOldVersion(const std::string& dataSet, int defineVersion);

private:
  void ReadText(bool isOldVersion, const std::function<bool(std::string_view json)>& use) const;
};

}  // namespace vessa
