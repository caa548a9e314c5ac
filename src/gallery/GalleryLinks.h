#pragma once

namespace vessa {

// Registers the links that lead to a class of the gallery or to a picture.
void FillGalleryLinks();

// Opens a list with unfinished pictures, for buttons that invite the player to paint. The selected class
// stays unless everything in it is finished. In that case another class or the daily pictures are shown, or
// the class "All" if nothing is left to paint.
void ShowPicturesToPaint();

}  // namespace vessa
