#pragma once

// Global flags about what is happening on the painting screen.
namespace vessa::GameStatus {

inline bool isInPainting = false;  // true while a picture is being opened or painted; set by PaintController
inline bool isPlayingPaintBucketEffect = false;
inline bool isNowPaintintByTestTools = false;

}  // namespace vessa::GameStatus
