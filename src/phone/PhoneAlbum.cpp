#include <filesystem>
#include <fstream>

#include "engine/app/Device.h"
#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "engine/base/Pool.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "phone/PhoneFilm.h"
#include "phone/PhoneFolders.h"
#include "phone/PhoneMethods.h"
#include "phone/Photos.h"
#include "sdk/SDKManager.h"
#include "ui/windows/UIManager.h"

// Saves and shares pictures and videos, sets wallpapers and lets the player pick a photo. Desktops have no
// common menu for sharing, so the file manager shows the shared files.
namespace vessa {

using Arguments = NativeArguments;

// Adds the methods for pictures and videos to the local phone.
class PhoneAlbum : public Tracked {
public:
  explicit PhoneAlbum(LocalPhone& phone);

private:
  bool SetWallPaper(const std::string& base64);

  enum class PhotoError : std::int32_t { Cancelled = 1, TooLarge, Other };
  void AskForPhoto(const Arguments& request);
  void GivePhoto(const std::string& path, const Arguments& request);
  static void SendPhotoError(PhotoError error);

  void MakeFilm(const Arguments& film);
  void OnFilmProgress(int pictures);
  void OnFilmEnd(bool isThere);

  LocalPhone& m_phone;
  PhoneFilm m_film;  // the video that is being written
};

static std::string NameOf(const std::string& path)
{
  return path.substr(path.rfind('/') + 1);
}

static std::string AddEnding(const std::string& name, std::string_view picture)
{
  return name + (picture.starts_with("\x89PNG") ? ".png" : ".jpg");
}

static void ShowShared()
{
  Device::OpenAddress(PhoneFolders::Shared());
}

PhoneAlbum::PhoneAlbum(LocalPhone& phone) : m_phone(phone)
{
  // add() adds a method that saves a file and reports the result. "saved", "failed" and "cancelled" are the
  // texts of the message for each result.
  using Save = std::function<void(const Arguments&, PhoneFolders::Done)>;
  const auto add = [this](const std::string& signature, const std::string& message, const char* saved,
                          const char* failed, const char* cancelled, Save save) {
    const std::string method = signature.substr(0, signature.find('('));
    m_phone.Add(signature, [=, this](const Arguments& arguments) {
      m_phone.Work(method, {}, [=](PhoneAnswer answer) {
        if (answer != PhoneAnswer::Finished)
          return SDKManager::SendNativeMessage(message, Choose(answer, "", failed, cancelled));
        save(arguments,
             [=](bool isSaved) { SDKManager::SendNativeMessage(message, isSaved ? saved : failed); });
      });
    });
  };
  add("SavePicture(tr)", "OnSaveToPhotoAlbumResultMessage", "0", "1", "2",
      [this](const Arguments& picture, PhoneFolders::Done done) {
        const std::string& bytes = std::get<NativeBytes>(picture[1]).bytes;
        PhoneFolders::Add(
            this, PhoneFolders::Album(), AddEnding(Text(picture, 0), bytes), [bytes] { return bytes; }, done);
      });
  add("SaveVideo(t)", "OnSaveVideoToAlbumResultMessage", "", "2", "1",
      [this](const Arguments& path, PhoneFolders::Done done) {
        PhoneFolders::Add(
            this, PhoneFolders::Album(), NameOf(Text(path, 0)),
            [file = Text(path, 0)] { return Files::Read(file); }, done);
      });
  const Save share = [this](const Arguments& path, PhoneFolders::Done done) {
    PhoneFolders::Add(
        this, PhoneFolders::Shared(), NameOf(Text(path, 0)),
        [file = Text(path, 0)] { return Files::Read(file); },
        [done](bool isSaved) {
          if (isSaved)
            ShowShared();
          done(isSaved);
        });
  };
  add("shareVideo(t)", "OnShareVideoResult", "1", "0", "2", share);
  add("shareImage(t)", "OnSharePictureResult", "1", "0", "2", share);

  m_phone.Add("SetWallPaper(t)", [this](const Arguments& picture) { return SetWallPaper(Text(picture, 0)); });
  m_phone.Add("SelectGallery(iit)", [this](const Arguments& request) {
    if (!m_phone.HasPlan("SelectGallery"))
      return AskForPhoto(request);
    m_phone.Work("SelectGallery", {}, [this, request](PhoneAnswer answer) {
      if (answer == PhoneAnswer::Finished)
        GivePhoto(m_phone.GetPickedImage(), request);
      else
        SendPhotoError(answer == PhoneAnswer::Failed ? PhotoError::Other : PhotoError::Cancelled);
    });
  });
  m_phone.Add("GenerateVideoEngine(ttit)", [this](const Arguments& film) {
    m_phone.Work("GenerateVideoEngine", {}, [this, film](PhoneAnswer answer) {
      if (answer == PhoneAnswer::Finished)
        MakeFilm(film);
      else
        SDKManager::SendNativeMessage("OnCreateVideoResult", "0");
    });
  });
}

void PhoneAlbum::AskForPhoto(const Arguments& request)
{
  const std::string chosen = Settings::Get("photo-folder");
  const auto context = std::make_shared<UIWindowContextData>();
  context->Add("folder", chosen.empty() ? Device::PicturesFolder() : chosen);
  context->Add("onChosen", std::function<void(const std::string&)>([this, request](const std::string& path) {
                 if (path.empty())
                   SendPhotoError(PhotoError::Cancelled);
                 else
                   GivePhoto(path, request);
               }));
  if (!UIManager::Instance()->ShowWindow("PhotoPicker", context))
    SendPhotoError(PhotoError::Other);
}

// Copies the photo and a thumbnail into the folder that the game has chosen, and reports their paths. Photos
// with the same name from different folders go into different subfolders.
void PhoneAlbum::GivePhoto(const std::string& path, const Arguments& request)
{
  const Vec2Int size{std::get<int>(request[0]), std::get<int>(request[1])};
  const std::string name = PhoneFolders::MakeFileName(NameOf(path));
  const std::string folder = Text(request, 2) + "/" + Md5::Hex(path).substr(0, 8) + "/";
  const std::string copy = folder + name, small = folder + "small-" + name + ".jpg";
  const auto onSaved = [=](bool isThere) {
    if (!isThere || !Files::Exists(copy))
      return SendPhotoError(PhotoError::Other);
    const JsonValue photo =
        JsonValue::Object{{"ErrorCode", 0}, {"ResPath", copy}, {"ResThumbnailPath", small}, {"ResType", 1}};
    SDKManager::SendNativeMessage("OnImagePickerMessage", ToJson(photo));
  };
  if (Files::GetSize(path) > largestPhoto)
    return SendPhotoError(PhotoError::TooLarge);
  Pool::Run(
      this, [=] { return DrawPhoto(path, size); },
      [=, this](const std::optional<Pixels>& photo) {
        if (!photo)
          return SendPhotoError(PhotoError::Other);
        Files::Save(copy, [path] { return Files::Read(path); });
        Files::Save(
            this, small, [photo] { return EncodeJpeg(*photo); }, Files::Previous::Drop, onSaved);
      });
}

void PhoneAlbum::SendPhotoError(PhotoError error)
{
  SDKManager::SendNativeMessage("OnImagePickerMessage",
                                ToJson(JsonValue(JsonValue::Object{{"ErrorCode", int(error)}})));
}

// Starts a new video and cancels the one that is being written.
void PhoneAlbum::MakeFilm(const Arguments& film)
{
  const bool wasMaking = m_film.writer != nullptr;
  m_film = {};
  if (wasMaking)
    OnFilmEnd(false);
  PhoneFilmOptions options;
  FromJson(Text(film, 3), options);
  m_film = MakePhoneFilm(Text(film, 0), Text(film, 1), std::get<int>(film[2]), options);
  if (!m_film.writer)
    return OnFilmEnd(false);
  m_film.writer->onProgress.Subscribe(this, &PhoneAlbum::OnFilmProgress);
  m_film.writer->onEnd.Subscribe(this, &PhoneAlbum::OnFilmEnd);
}

void PhoneAlbum::OnFilmProgress(int pictures)
{
  SDKManager::SendNativeMessage("OnCreateVideoProgress", std::to_string(float(pictures) / m_film.pictures));
}

void PhoneAlbum::OnFilmEnd(bool isThere)
{
  m_film = {};
  SDKManager::SendNativeMessage("OnCreateVideoResult", isThere ? "1" : "0");
}

// Saves the picture and shows it in the file manager, since no program can set a wallpaper on all desktops.
// Earlier files aren't replaced, because one of them may be the present wallpaper.
bool PhoneAlbum::SetWallPaper(const std::string& base64)
{
  const Decoded picture = Base64::Decode(base64);
  if (m_phone.GetPlan("SetWallPaper", {}).answer != PhoneAnswer::Finished || !picture)
    return false;
  const std::string folder = PhoneFolders::Shared();
  const std::string path =
      PhoneFolders::FindPlace(folder, AddEnding("wallpaper", picture.bytes), picture.bytes);
  std::error_code error;
  std::filesystem::create_directories(folder, error);
  std::ofstream file(path + ".new", std::ios::binary);
  file << picture.bytes << std::flush;
  if (!file) {
    std::filesystem::remove(path + ".new", error);
    return false;
  }
  std::filesystem::rename(path + ".new", path, error);
  ShowShared();
  return !error;
}

void AddPhoneAlbum(LocalPhone& phone)
{
  phone.Keep(std::make_shared<PhoneAlbum>(phone));
}

}  // namespace vessa
