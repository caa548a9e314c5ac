#pragma once

// Global flags about what the player is doing right now. Other code reads them to postpone its work.
namespace vessa::GameStatus {

inline bool isInPainting = false;  // true while a picture is being opened or painted; set by PaintController
inline bool isPlayingPaintBucketEffect = false;
inline bool isNowPaintintByTestTools = false;

}  // namespace vessa::GameStatus
