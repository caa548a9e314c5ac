#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "framework/DataSets.h"
#include "net/ServerRecords.h"

namespace vessa {

// The pictures that ship with the game, so that a new player can paint at once.
class ConfigDataProxy : public IDataSet, public Tracked {
public:
  static ConfigDataProxy* Get() { return DataSets<LocalData>::Get<ConfigDataProxy>(LocalData::Config); }

  void Init() override;
  void Load() override;

  // Returns the catalogue entries as they were read. Empty after the start, to save memory.
  const std::vector<TempData_GalleryPicture>& GetPicConfigList() const { return m_picConfigList; }
  const std::vector<std::string>& GetBuiltinPicList() const { return m_picList; }
  // Returns null if the picture doesn't ship with the game.
  PicDataPtr GetBuiltinPicture(const std::string& picName) const;
  bool IsBuiltinPicture(const std::string& picName) const { return m_picDic.contains(picName); }

private:
  void CopyThumbnails();
  void OnDataInitFinish() { m_picConfigList = {}; }

  std::vector<TempData_GalleryPicture> m_picConfigList;
  std::vector<std::string> m_picList;  // picture names in display order
  std::unordered_map<std::string, std::shared_ptr<BuiltinPicture>> m_picDic;
};

}  // namespace vessa
