#pragma once

#include "app/settings/SettingsPage.h"
#include "framework/events/Opening.h"
#include "gallery/lists/GalleryScrollView.h"

namespace vessa {

// Window with the pictures that are recommended for this player.
class Panel_RecommendPicListView : public SettingsPage, public IPictureWindowAgent {
public:
  static void Open() { ShowView(false, true); }
  // With checkValid, the window only opens if HasEnough() is true. Returns false if it isn't shown.
  static bool ShowView(bool checkValid, bool playAnimation);
  static bool HasEnough();  // whether enough pictures are recommended that the player hasn't blocked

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
  int m_blocked = 0;  // revision of the blocked pictures when the list was filled
  int m_actDay = -1;  // value of GlobalData::activeDayCount when the window was last opened
  Vec2 m_lastPos;     // scroll position when the window was closed

  REFLECT_FIELDS_FROM(Panel_RecommendPicListView, SettingsPage, m_mGridView)
};

}  // namespace vessa
