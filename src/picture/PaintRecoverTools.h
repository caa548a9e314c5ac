#pragma once

#include <functional>
#include <string>
#include <vector>

#include "data/PictureSaveData.h"
#include "engine/base/Ref.h"
#include "framework/Engine.h"

namespace vessa {

struct PaintTextureData;

// Mends what is missing of a finished picture: rooms in its record, the record itself, its thumbnails. What
// the player has done keeps its order.
namespace PaintRecoverTools {

// The picture's steps, with one at the end for each room that has none; a record that lacked some is saved.
std::vector<StepInfo> GetCompleteSteps(const std::string& picNameID, const PaintTextureData& data);

// Draws both thumbnails anew from the record, for a player who waits. True: they and the record are written.
// Where the disk refuses them, they can be shown all the same, and DataHelper::IsPicShouldRecover says no.
void RecoverPic(Ref<const Tracked> owner, const std::string& picNameID, std::function<void(bool)> onFinish);
// The same for several, one after the other. A server that was silent once isn't asked for the rest.
using OnEach = std::function<void(const std::string& picNameID, bool success)>;
void RecoverPics(Ref<const Tracked> owner, std::vector<std::string> picNames, OnEach onEach,
                 std::function<void()> onFinish);
// Only those whose images don't show their work as it is. Then goes on, also where one can't be drawn.
void MendPics(Ref<const Tracked> owner, const std::vector<std::string>& picNames,
              std::function<void()> onFinish);

// From now on each start has those thumbnails drawn anew that don't show their work as it is, one after the
// other while nobody paints: a kill or a full disk may have left older ones, or none.
void MendWorksAtStart();

}  // namespace PaintRecoverTools
}  // namespace vessa
