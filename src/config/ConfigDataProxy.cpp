#include "config/ConfigDataProxy.h"

#include "data/GamePrefs.h"
#include "data/PathDefine.h"
#include "engine/base/Log.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Files.h"
#include "framework/events/Common.h"
#include "net/NetConfigDataJsonParser.h"

namespace vessa {

void ConfigDataProxy::Init()
{
  GameResponse::Common::onDataInitFinish.Subscribe(this, &ConfigDataProxy::OnDataInitFinish);
}

void ConfigDataProxy::Load()
{
  JsonValue list;
  if (!FromJson(Resources::ReadBytes("Data/config.json").value_or("[]"), list))
    Log::Error("Data/config.json, the list of built-in pictures, can't be read");
  for (const JsonValue& element : list.GetElements()) {
    if (auto record = NetConfigDataJsonParser::ParseToGalleryPicture(element)) {
      if (element["picUnlockDate"].GetText().empty())
        record->picUnlockDate = DateTime::Min();  // Pictures without a date never count as new.
      auto picture = std::make_shared<BuiltinPicture>();
      picture->Copy(*record);
      m_picDic[record->picName] = std::move(picture);
      m_picList.push_back(record->picName);
      m_picConfigList.push_back(std::move(*record));
    }
  }
  CopyThumbnails();
}

PicDataPtr ConfigDataProxy::GetBuiltinPicture(const std::string& picName) const
{
  const auto found = m_picDic.find(picName);
  return found == m_picDic.end() ? nullptr : found->second;
}

// Copies the shipped thumbnails to the data folder, once for each installation. If a copy fails, all are
// copied again at the next start. Not every picture has a thumbnail.
void ConfigDataProxy::CopyThumbnails()
{
  constexpr const char* copied = "__IsCopyImagesIconToBuiltinFolder_v2";
  if (GamePrefs::GetBool(copied))
    return;
  const auto getSource = [](const std::string& name) { return "Builtin/ImageIcons/" + name + ".png"; };
  std::vector<std::string> names = m_picList;
  std::erase_if(names, [&](const std::string& name) { return Resources::FindFile(getSource(name)).empty(); });
  const auto missing = std::make_shared<std::size_t>(names.size());
  for (const std::string& name : names) {
    const auto read = [source = getSource(name)] { return Resources::ReadBytes(source).value(); };
    Files::Save(this, PathDefine::GetBuiltinThumbnailPath(name), read, Files::Previous::Drop,
                [missing, name](bool isCopied) {
                  if (!isCopied)
                    return Log::Error("Copy内置缩略图失败, msg = " + name);
                  if (--*missing == 0) {
                    GamePrefs::SetBool(copied, true);
                    GamePrefs::Save();
                  }
                });
  }
}

}  // namespace vessa
