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

// A card in a list that opens a collection, story or set. Its cover gets colour in the same proportion as its
// pictures are painted.
class CollectionCard : public ScrollViewItem {
public:
  struct Data {
    std::string id;
    Ref<IPictureWindowAgent> window;  // window that contains the list
    bool isInNews = false;            // true: in the News tab; false: in the gallery
  };

  const std::string& GetId() const { return m_data.id; }

  void OnInit() override;
  void OnRefreshData(int index, const std::any& data) override;
  void OnRefresh() override;
  void OnRecycle() override;

protected:
  struct Info {
    std::string listPic, title, count;
    float share = 0;  // painted share of the pictures, 0 to 1
    bool isNew = false;
  };
  virtual std::optional<Info> GetInfo() const = 0;  // nullopt if the collection is no longer known
  virtual bool IsShowReported() const = 0;
  virtual void ReportShow() const = 0;
  virtual void Open() const = 0;
  const Data& GetCard() const { return m_data; }

private:
  void OnClick();
  void OnSeen() { ReportShow(); }
  void OnCoverLoaded(bool isThere);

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

// Returns the painted share, 0 to 1. progress: x painted pictures out of y.
inline float GetShare(Vec2Int progress)
{
  return progress.y > 0 ? float(progress.x) / float(progress.y) : 0;
}

}  // namespace vessa
