#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "framework/DataSets.h"
#include "net/ServerRecords.h"

namespace vessa {

struct DataInitFinishArgs;

// The pictures that ship with the game, so that a new player can paint at once.
class ConfigDataProxy : public IDataSet, public Tracked {
public:
  static ConfigDataProxy* Get() { return DataSets<LocalData>::Get<ConfigDataProxy>(LocalData::Config); }

  void Init() override;
  void Load() override;

  // Their records; none any more once the game has started.
  const std::vector<TempData_GalleryPicture>& GetPicConfigList() const { return m_picConfigList; }
  const std::vector<std::string>& GetBuiltinPicList() const { return m_picList; }
  PicDataPtr GetBuiltinPicture(const std::string& picName) const;  // null: it isn't one
  bool IsBuiltinPicture(const std::string& picName) const { return m_picDic.contains(picName); }

private:
  void CopyThumbnails();
  void OnDataInitFinish(const DataInitFinishArgs&) { m_picConfigList = {}; }

  std::vector<TempData_GalleryPicture> m_picConfigList;
  std::vector<std::string> m_picList;  // names, in their order
  std::unordered_map<std::string, std::shared_ptr<BuiltinPicture>> m_picDic;
};

}  // namespace vessa
