#pragma once

namespace vessa {

// Links that lead to a class of the gallery or to a picture.
void FillGalleryLinks();

// For buttons that invite to paint. The last class stays, unless everything there is painted: then it is
// another one, or the pictures of the days.
void ShowPicturesToPaint();

}  // namespace vessa
