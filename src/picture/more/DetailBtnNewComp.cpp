#include "picture/more/DetailBtnNewComp.h"

#include "data/DataHelper.h"
#include "framework/events/Opening.h"
#include "picture/more/Panel_MoreBtnTipView.h"

namespace vessa {

void DetailBtnNewComp::OnCreated()
{
  m_save->onClick.Subscribe(this, &DetailBtnNewComp::OnSave);
  m_share->onClick.Subscribe(this, &DetailBtnNewComp::OnShare);
  m_enter->onClick.Subscribe(this, &DetailBtnNewComp::OnEnter);
  m_more->onClick.Subscribe(this, &DetailBtnNewComp::OnMore);
  m_like->btnHandler.Set(this, [this](bool isPraised) {
    if (isPraised)
      DataHelper::RemoveFavouritePic(m_picName);
    else
      DataHelper::RecordFavouritePic(m_picName);
    m_like->SetPraise(!isPraised, true);
    OnLikeAction.Call();
  });
}

void DetailBtnNewComp::SetData(const std::string& picName, bool isFinish, PicViewType picViewType)
{
  m_picName = picName;
  m_canDelete = picViewType == PicViewType::MyPaint;
  m_enter->GetObject().SetActive(!isFinish);
  m_save->GetObject().SetActive(isFinish);
  m_share->GetObject().SetActive(isFinish);
  m_like->SetPraise(DataHelper::IsPicMyFavourite(picName), false);
}

void DetailBtnNewComp::OnMore()
{
  const auto call = [self = Ref<DetailBtnNewComp>(this)](CallbackSlot<> DetailBtnNewComp::*action) {
    return [self, action] {
      if (self)
        (*self.*action).Call();
    };
  };
  Panel_MoreBtnTipView::ShowView(
      m_more->GetObject(),
      OnRestartAction.IsSet() ? call(&DetailBtnNewComp::OnRestartAction) : std::function<void()>(),
      m_canDelete && OnDeleteAction.IsSet() ? call(&DetailBtnNewComp::OnDeleteAction)
                                            : std::function<void()>());
}

}  // namespace vessa
