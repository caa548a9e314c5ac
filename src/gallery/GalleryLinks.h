#pragma once

namespace vessa {

// Links that lead to a class of the gallery or to a picture.
void FillGalleryLinks();

}  // namespace vessa
