#pragma once

#include "engine/widgets/Button.h"
#include "support/NetBulletinDataProxy.h"
#include "ui/lists/PageDots.h"
#include "ui/lists/PageView.h"
#include "ui/pictures/BaseNetPictureComp.h"
#include "ui/texts/ImageText.h"
#include "ui/texts/LocalizationAgent.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

struct BillboardItemData {
  BulletinConfig config;
  std::function<void(const BulletinConfig&)> btnClickHandle;
};

// A page of the board, which shows one bulletin.
class BillboardItem : public PageViewItem {
public:
  void OnInit() override;
  void OnRefreshData(int index, const std::any& data) override;
  void OnRecycle() override { ReleaseAllPic(); }
  void OnRelease() override { ReleaseAllPic(); }

private:
  void ShowPictures(const BulletinConfig& config);
  void ShowDescription(const BulletinConfig& config);
  void ShowButton(const BulletinConfig& config);
  void ReleaseAllPic();
  void OnBtnClick();

  Ref<SceneObject> m_bright, m_defaultBg, m_bgLoadingObj, m_icon_content_panel, m_desPanel, m_desPanel_long;
  Ref<BaseNetPictureComp> m_rawimageBg, m_icon_content;
  Ref<LocalizationAgent> m_title_content, m_btnTxt;
  Ref<ImageText> m_desTxt, m_desTxt_long;
  Ref<Button> m_btn;
  Ref<Graphic> m_btnFace;

  REFLECT_FIELDS_FROM(BillboardItem, PageViewItem, m_bright, m_defaultBg, m_bgLoadingObj,
                      m_icon_content_panel, m_desPanel, m_desPanel_long, m_rawimageBg, m_icon_content,
                      m_title_content, m_btnTxt, m_desTxt, m_desTxt_long, m_btn, m_btnFace)
};

// The board with news from the server. Each bulletin has a page.
class Panel_BillboardView : public BaseWindow, public IWindowAnimation {
public:
  // Opens the board at the page of this bulletin. If the ID is -1 or unknown, opens the first page.
  static BaseWindow* ShowView(int locationId);

  void OnInitProperty(UIWindowProperty& property) override;
  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override;
  void OnAndroidBackDown() override;
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

private:
  void ShowPages(int id);
  void SetCurrentPage(int index);
  void Turn(int pages);
  void Leave();
  void OnNeedShowBulletinChanged();
  void OnBeginScrollToItem(ScrollViewItem* page, bool isAuto);
  void OnItemClick(BulletinConfig config);

  Ref<SceneObject> m_content, m_preBtn, m_nextBtn, m_closeBtn;
  Ref<PageDots> m_pointComp;
  Ref<PageView> m_pageView;
  std::vector<BulletinConfig> listData;
  int m_currentId = -1;

  REFLECT_FIELDS_FROM(Panel_BillboardView, BaseWindow, m_content, m_preBtn, m_nextBtn, m_closeBtn,
                      m_pointComp, m_pageView)
};

}  // namespace vessa
