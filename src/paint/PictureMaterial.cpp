#include "paint/PictureMaterial.h"

namespace vessa {

void SetPicture(Material& material, const PaintTextureData& data, const PaintProcessor& processor)
{
  material.SetKeyword("_LINECOLORMODE_CUSTOM", data.useCustomLineColor);
  material.SetKeyword("_LINECOLORMODE_ORIGINAL", !data.useCustomLineColor && data.useOriginalLineTexColors);
  material.SetKeyword("PIC_USE_ORIGINAL_PIC_COLOR", data.useOriginalPicColors);
  material.SetColor("_LineColor", data.customLineColor);
  material.SetTexture("_ColorTex", processor.GetPaintTexture());
  material.SetTexture("_LineTex", data.lineTexture);
  material.SetTexture("_OriginalColorTex", data.originalColorTex);
  material.SetNumber("_UseLineCutout", data.useLineCutout ? 1 : 0);
  material.SetNumber("_LineCutoutThreshold", data.lineCutoutThreshold);
  material.SetNumber("_GrayPicBgFactor", data.bgGrayFactor);
}

}  // namespace vessa
