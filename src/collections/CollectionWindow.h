#pragma once

#include <optional>

#include "collections/CollectionHead.h"
#include "engine/scene/Group.h"
#include "engine/widgets/Button.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Network.h"
#include "framework/events/Opening.h"
#include "gallery/lists/LoadingTipComp.h"
#include "gallery/lists/PictureRows.h"
#include "ui/lists/GridView.h"
#include "ui/screen/GameSoundHelp.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

enum class NetLoadResponseType : std::int32_t;

// Base class of the windows for one collection, story or set: shows its head and its pictures. The scroll
// position is kept until another collection is opened, even if the window is destroyed meanwhile.
class CollectionWindow : public BaseWindow,
                         public IWindowAnimation,
                         public IPictureWindowAgent,
                         public ITryAgain {
public:
  using CollectionRequest = ScreenOpeners::CollectionRequest;

  // The collection that was opened last, and where its list was scrolled to.
  struct Last {
    std::string id;
    StatisticsHelper::Sences_FeatureFunner source{};
    float position = 0;  // scroll position of the list
  };

  void OnInitProperty(UIWindowProperty& property) override;
  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnAndroidBackDown() override { Leave(); }
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

  SceneObject* GetPictureRectTransform(const std::string& picName) override;
  PicPaintStatusComp* GetPicturePPSC(const std::string&) override { return nullptr; }
  std::optional<std::array<Vec3, 4>> GetListArea() const override;
  void TryAgain() override { Ask(); }

protected:
  using Entries = std::vector<ScrollViewItemDataPtr>;
  using Answer = std::function<void(NetLoadResponseType result)>;

  // Opens the window. If request.id is empty, shows the last collection again. Returns null if there is none.
  // If a collection is already open, only returns its window.
  static IPictureWindowAgent* Open(const std::string& className, Last& last, CollectionRequest request);

  // nullopt while the collection isn't loaded
  virtual std::optional<CollectionHead::Info> GetInfo() const = 0;
  virtual Entries MakeEntries() = 0;
  virtual void Load(Answer onFinish) = 0;
  virtual void RaiseShown() const = 0;
  virtual void RaiseLeft() const = 0;
  // isSame: whether the window already showed this collection before the refresh
  virtual void OnRefreshed(bool isSame) { (void)isSame; }
  virtual Last& GetLast() const = 0;

  static constexpr float barHeight = 200;

  const std::string& GetId() const { return GetLast().id; }
  GridView& GetList() const { return *m_list; }
  void Refresh();
  void FollowList();  // moves the head along with the list, and fades the title bar in or out
  void BringIntoView(const std::string& picName);
  // Makes a list row for one picture. onTouch is called when the player touches it.
  PictureRowPtr MakeRow(PicDataPtr picture, DataHelper::PicTypeInUI type, std::function<void()> onTouch);
  static ScrollViewItemDataPtr MakeEntry(const PictureRowPtr& row, bool standsAlone = false);

private:
  void Ask();
  void Leave();
  void OnScrolled(Vec2 from, Vec2 to);
  void OnPicturesChanged()
  {
    if (IsShown())
      Refresh();
  }
  void OnNetworkStatusChanged(const NetworkStatusChangedArgs& args);

  Ref<SceneObject> m_contentPanel, m_loadingPanel;
  Ref<Button> m_backBtn;
  Ref<GridView> m_list;
  Ref<CollectionHead> m_head;
  Ref<Group> m_bar;  // title bar; fades in when the cover has scrolled out of view
  Ref<Text> m_barTitle;
  std::string m_shownId;
  bool m_isAsking = false;
  std::optional<WantedBgm> m_music;

  REFLECT_FIELDS_FROM(CollectionWindow, BaseWindow, m_contentPanel, m_loadingPanel, m_backBtn, m_list, m_head,
                      m_bar, m_barTitle)
};

}  // namespace vessa
