#pragma once

#include <optional>

#include "engine/widgets/Text.h"
#include "framework/events/Opening.h"
#include "ui/buttons/ScaleButton.h"
#include "ui/lists/ScrollViewItem.h"
#include "ui/pictures/BaseNetPictureComp.h"
#include "ui/pictures/PaintedSoFar.h"
#include "ui/screen/FullViewTimer.h"

namespace vessa {

struct MyPictureSyncFinishArgs;

// A collection, story or set in a list. Its cover is painted as far as its pictures.
class CollectionCard : public ScrollViewItem {
public:
  struct Data {
    std::string id;
    Ref<IPictureWindowAgent> window;  // in which it lies
    bool isInNews = false;            // or in the gallery
  };

  const std::string& GetId() const { return m_data.id; }

  void OnInit() override;
  void OnRefreshData(int index, const std::any& data) override;
  void OnRefresh() override;
  void OnRecycle() override;

protected:
  struct Info {
    std::string listPic, title, count;
    float share = 0;  // that is painted
    bool isNew = false;
  };
  virtual std::optional<Info> GetInfo() const = 0;  // nothing: nobody knows it any more
  virtual bool IsShowReported() const = 0;
  virtual void ReportShow() const = 0;
  virtual void Open() const = 0;
  const Data& GetCard() const { return m_data; }

private:
  void OnClick();
  void OnSeen(std::size_t) { ReportShow(); }
  void OnCoverLoaded(bool isThere);
  void OnPicturesSynced(const MyPictureSyncFinishArgs&) { OnRefresh(); }

  Ref<SceneObject> m_scaleRoot;
  Ref<ScaleButton> m_totalBtn;
  Ref<BaseNetPictureComp> m_cover;
  Ref<PaintedSoFar> m_painted;
  Ref<SceneObject> m_newTag;
  Ref<Text> m_title, m_txt_Count;
  Ref<FullViewTimer> m_timer;
  Data m_data;

  REFLECT_FIELDS_FROM(CollectionCard, ScrollViewItem, m_scaleRoot, m_totalBtn, m_cover, m_painted, m_newTag,
                      m_title, m_txt_Count)
};

// The painted share of so many pictures.
inline float GetShare(Vec2Int progress)
{
  return progress.y > 0 ? float(progress.x) / float(progress.y) : 0;
}

}  // namespace vessa
