#pragma once

#include "engine/scene/Group.h"
#include "framework/events/Opening.h"
#include "gallery/lists/GalleryScrollView.h"
#include "ui/buttons/TouchComponents.h"
#include "ui/screen/BaseUIComponent.h"

namespace vessa {

// A drawer with recommended pictures. While closed, only its strip is visible at the lower edge of the
// screen. A swipe or a touch pulls it up over everything else.
class RecommendPanel : public BaseUIComponent, public IUIComponentAnimation, public IPictureWindowAgent {
public:
  // Returns up to 10 pictures that the server recommends after this one and that the player has neither
  // started nor disliked. Empty if there are fewer than 6.
  static std::vector<std::string> ChoosePictures(const std::string& picName);

  void SetPictures(std::vector<std::string> picNames);
  bool IsOpen() const { return m_open->IsActive(); }
  void Close();
  void OnWindowAfterHide();

  std::function<void(PictureItemClickArgs&)> picItemBtnHandler;
  CallbackSlot<> endItemBtnHandler;

  void EnterAnimation(std::function<void()> onFinish) override;
  void ExitAnimation(std::function<void()> onFinish) override;

  SceneObject* GetPictureRectTransform(const std::string&) override { return nullptr; }
  PicPaintStatusComp* GetPicturePPSC(const std::string& picName) override;
  PicViewType GetPicViewType() const override { return PicViewType::Recommend; }
  std::optional<std::array<Vec3, 4>> GetListArea() const override;

protected:
  void OnInit() override;
  void OnAfterHide() override;

private:
  void Open();
  void OnSwipe();
  void FillList();
  void SlideTo(float height, float shade, float seconds, std::function<void()> onFinish);
  void OnTouchScrollEnd();
  void OnScrolling(bool isDragged, Vec2 from, Vec2 to);
  void OnClickEnd();

  Ref<Group> m_blackTotalBg;  // dark background; a touch on it closes the drawer
  Ref<SceneObject> m_contentPanel;
  Ref<RecommendEnterBtn> m_strip;  // visible part of the closed drawer, with an arrow
  Ref<SceneObject> m_open;         // replaces m_strip while the drawer is open
  Ref<ScaleButton> m_closeBtn;
  Ref<GalleryScrollView> m_myScrollView;
  std::vector<std::string> m_picNames;
  bool m_isFilled = false;
  Sequence m_slide;

  REFLECT_FIELDS_FROM(RecommendPanel, BaseUIComponent, m_blackTotalBg, m_contentPanel, m_strip, m_open,
                      m_closeBtn, m_myScrollView)
};

}  // namespace vessa
