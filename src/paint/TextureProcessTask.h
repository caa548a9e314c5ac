#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/base/Ref.h"
#include "engine/base/Routine.h"
#include "loading/ImageData.h"
#include "paint/PaintTextureData.h"

namespace vessa {

// Tells which parts of a picture's file, or of the player's record, are damaged.
struct PictureDamage {
  bool lines = false;   // the line image can't be read, or is completely filled
  bool colors = false;  // the original colours can't be read, or are all black
  bool rooms = false;
  bool record = false;  // the player's progress can't be read

  bool HasBackup() const { return lines || colors; }
};

// Prepares a picture for painting: decodes its images, finds its rooms and numbers their colours. Works on a
// background thread; only the textures are created on the main thread.
class TextureProcessTask : public Tracked {
public:
  TextureProcessTask(std::shared_ptr<const ImageData> imageData, std::string picNameID,
                     bool extrudeRoomOutline);
  // For a picture without a file: an image in colours, and an image of the lines whose alpha is their
  // strength.
  TextureProcessTask(std::shared_ptr<const Pixels> colorTex, std::shared_ptr<const Pixels> lineTex,
                     std::string picNameID);
  ~TextureProcessTask() override { ForceStop(); }

  // Merges similar colours until at most this number is left, unless the picture's file lists the colours.
  // -1: no limit.
  void SetRoomGroupCountLimit(int limitCount) { m_roomGroupCountLimit = limitCount; }

  // For repairs in the background. They run one after another, and only while no picture is open or being
  // loaded for the player.
  void SetGivesWay() { m_givesWay = true; }

  // Sets whether damaged original colours make the task fail. Otherwise flat room colours replace them.
  void SetNeedsColors(bool needsColors) { m_needsColors = needsColors; }
  const PictureDamage& GetDamage() const { return m_damage; }  // valid when onComplete is called

  // Called once, in a later frame, unless the task is stopped or destroyed. Null: the picture can't be
  // painted.
  using Done = std::function<void(PaintTextureDataPtr)>;
  void Start(Done onComplete);
  void ForceStop();

private:
  struct Made;
  struct Job;

  explicit TextureProcessTask(Job job);
  static Routine WaitForTurn(Ref<TextureProcessTask> self);
  bool IsMyTurn() const;
  void Process();
  void StopWork();  // Cancels the running job. A repair starts again when its turn comes.
  void Finish(Made made);

  std::shared_ptr<const Job> m_job;           // input of the background thread, which gets a copy
  std::shared_ptr<std::atomic<bool>> m_stop;  // set to true to cancel the job; null: not started or cancelled
  int m_roomGroupCountLimit = -1;
  bool m_givesWay = false;
  bool m_needsColors = false;
  PictureDamage m_damage;
  Done m_onComplete;
};

}  // namespace vessa
