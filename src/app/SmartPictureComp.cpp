/*
 * Shows one picture by name and keeps trying until the real picture is there. The public load
 * methods end in Show(), which stores the request, and LoadOrAsk() then either loads the picture
 * or first asks the server for its record. m_isMissing stays true until a load succeeds, and both
 * the repeated attempts and OnEnabled() depend on it.
 */
#include "app/SmartPictureComp.h"

#include "data/DataHelper.h"
#include "framework/events/Opening.h"
#include "net/AskForPicture.h"
#include "net/NetAssetDataProxy.h"
#include "ui/windows/Panel_CommonTipView.h"

namespace vessa {

void SmartPictureComp::LoadSimplePictureWithNetCheck(const std::string& picName, MultiPicFromType fromType,
                                                     PicViewType viewType)
{
  Show(picName, fromType, {viewType, DataHelper::PicTypeInUI::baseType});
}

void SmartPictureComp::LoadSimplePictureWithoutNetCheck(const std::string& picName, PicViewType viewType)
{
  Show(picName, std::nullopt, {viewType, DataHelper::PicTypeInUI::baseType});
}

void SmartPictureComp::LoadComplexPictureWithoutNetCheck(const std::string& picName,
                                                         Ref<IPictureWindowAgent> windowAgent,
                                                         DataHelper::PicTypeInUI picTypeInUI)
{
  Show(picName, std::nullopt, {std::move(windowAgent), picTypeInUI, "", -1});
}

void SmartPictureComp::Show(const std::string& picName, std::optional<MultiPicFromType> fromType,
                            NormalPicClickExtraData click)
{
  // Showing the same name again keeps the texture. The new name is stored after the release,
  // because OnReleaseTexture() clears m_picName.
  if (picName != m_picName)
    ReleaseTexture(false);
  m_picName = picName;
  m_fromType = fromType;
  m_click = std::move(click);
  LoadOrAsk();
}

void SmartPictureComp::LoadOrAsk()
{
  m_asking.Stop();
  m_askAgain.Stop();
  m_isMissing = true;
  const NetAssetDataProxy* const files = NetAssetDataProxy::Get();
  // Loads directly if there is nothing to ask for: no name, no reason for a request, or a record
  // that is already known.
  if (m_picName.empty() || !m_fromType || (files && files->GetPicAssetConfig(m_picName)))
    return LoadPicture(m_picName);
  OnStartLoadPicture();
  // While inactive, nothing is requested. m_isMissing remains true, so OnEnabled() comes back
  // here.
  if (IsActive())
    m_asking = Run(AskForPicture(this, m_picName, *m_fromType, [this] { LoadPicture(m_picName); }));
}

// Keeps the old picture visible until a newer one is loaded.
void SmartPictureComp::OnStartLoadPicture()
{
  if (!TextureIsReady())
    BasePictureComp_New::OnStartLoadPicture();
}

void SmartPictureComp::OnFinishLoadPicture(std::shared_ptr<Texture> texture,
                                           const PictureLoadContextInfo& info)
{
  // A result that arrives after the release is dropped, or it would plan new attempts for a
  // picture without a name.
  if (m_picName.empty())
    return;
  m_isMissing = !texture || info.isStandIn;
  if (m_isMissing)
    m_askAgain.Plan(*this, [this] { LoadOrAsk(); });
  else
    m_askAgain.BeginAnew();
  BasePictureComp_New::OnFinishLoadPicture(std::move(texture), info);
}

// Loads the picture again if it was still missing when it was hidden.
void SmartPictureComp::OnEnabled()
{
  if (m_isMissing && !m_picName.empty())
    LoadOrAsk();
}

void SmartPictureComp::OnReleaseTexture()
{
  m_picName.clear();
  m_isMissing = false;
  m_asking.Stop();
  m_askAgain.BeginAnew();
  BasePictureComp_New::OnReleaseTexture();
}

bool SmartPictureComp::GetLoadPictureParam_RecoverFromNetIfNotExist() const
{
  return NetAssetDataProxy::HasLostThumbnail(m_picName, GetLoadPictureParam_PicAspectType());
}

bool SmartPictureComp::PaintPicture() const
{
  if (!TextureIsReady()) {
    Panel_CommonTipView::CheckToShowView("Picture will be ready soon", true, 2.5f);
    return false;
  }
  UIBridge::onPictureItemClick.Raise(
      {.picName = m_picName, .extraData = std::make_shared<NormalPicClickExtraData>(m_click)});
  return true;
}

}  // namespace vessa
