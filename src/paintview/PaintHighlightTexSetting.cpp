#include "paintview/PaintHighlightTexSetting.h"

#include "data/GlobalData.h"
#include "engine/drawing/Material.h"
#include "framework/events/Painting.h"
#include "paint/PaintController.h"

namespace vessa {

void PaintHighlightTexSetting::OnCreated()
{
  Subscribe(UIBridge::onPaintHighlightTextureIndexSelect, &PaintHighlightTexSetting::OnSelect);
}

static void Show(Material& material, const HighlightTexInfo& info)
{
  material.SetNumber("_Highlight_TypeNumber", float(info.typeNumber));
  material.SetColor("_Highlight_Color1", info.color1);
  material.SetColor("_Highlight_Color2", info.color2);
}

void PaintHighlightTexSetting::Apply(Material& pictureMaterial)
{
  ApplyIndex(pictureMaterial, GlobalData::paintHighlightTextureIndex);
}

void PaintHighlightTexSetting::ApplyIndex(Material& material, int index) const
{
  if (index == -1)
    Show(material, {.typeNumber = 5, .color1 = {1, 1, 1, 0}, .color2 = {1, 1, 1, 0}});
  else if (!m_infos.empty())
    Show(material, m_infos[index > 0 && index < int(m_infos.size()) ? index : 0]);
}

void PaintHighlightTexSetting::OnSelect(const PaintHighlightTextureIndexSelectArgs& args)
{
  ApplyIndex(*GetObject().Get<PaintController>()->GetPictureMaterial(), args.index);
}

}  // namespace vessa
