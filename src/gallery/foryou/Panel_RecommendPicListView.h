#pragma once

#include "app/settings/SettingsPage.h"
#include "framework/events/Opening.h"
#include "gallery/lists/GalleryScrollView.h"

namespace vessa {

struct MyPictureSyncFinishArgs;
struct PicDataRecoveredArgs;

// Pictures that suit this player, from the banner above the gallery.
class Panel_RecommendPicListView : public SettingsPage, public IPictureWindowAgent {
public:
  static void Open() { ShowView(false, true); }
  // With checkValid only where there are enough of them. False: nothing is shown.
  static bool ShowView(bool checkValid, bool playAnimation);
  static bool HasEnough();

  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;

  SceneObject* GetPictureRectTransform(const std::string& picName) override
  {
    return m_mGridView->FindPicture(picName);
  }
  PicPaintStatusComp* GetPicturePPSC(const std::string& picName) override
  {
    return m_mGridView->FindPicturePPSC(picName);
  }
  PicViewType GetPicViewType() const override { return PicViewType::PersonalRecommend; }
  std::optional<std::array<Vec3, 4>> GetListArea() const override;

protected:
  void Leave() override;

private:
  void ShowPictures();
  void OnScrolling(bool isDragged, Vec2 from, Vec2 to);
  void OnWorksChanged();
  void OnPictureClick(const PictureItemClickArgs& args);

  Ref<GalleryScrollView> m_mGridView;
  int m_blocked = 0;  // what it knows of that, see Revision
  int m_actDay = -1;  // on which the list was last filled
  Vec2 m_lastPos;     // where it was left

  REFLECT_FIELDS_FROM(Panel_RecommendPicListView, SettingsPage, m_mGridView)
};

}  // namespace vessa
