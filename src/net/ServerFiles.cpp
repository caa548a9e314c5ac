#include "net/ServerFiles.h"

#include "framework/events/NetLoad.h"
#include "net/ServerRecords.h"

namespace vessa {

constinit Event<ServerFiles> onServerFiles;

namespace {

void AddImage(ServerFiles& files, const std::string& name, const std::string& path, const std::string& md5)
{
  if (!name.empty())
    files.images.push_back({name, path, md5});
}

template <class Picture>
void AddPictures(ServerFiles& files, const std::vector<Picture>& pictures)
{
  for (const Picture& picture : pictures) {
    files.pictures.push_back(&picture);
    // The pictures of a collection can have the name of its badge without the path.
    if (!picture.featureBadgePath.empty())
      AddImage(files, picture.featureBadgePic, picture.featureBadgePath, picture.featureBadgeMd5);
  }
}

void AddFeature(ServerFiles& files, const TempData_FeatureConfig& feature)
{
  AddImage(files, feature.listPic, feature.listPicPath, feature.listPicMd5);
  AddImage(files, feature.detailPic, feature.detailPicPath, feature.detailPicMd5);
  AddImage(files, feature.authorPic, feature.authorHeadPicPath, feature.authorHeadPicMd5);
  AddImage(files, feature.badgePic, feature.badgePicPath, feature.badgePicMd5);
  AddPictures(files, feature.pics);
}

void AddSet(ServerFiles& files, const TempData_SelectSetConfig& set)
{
  AddImage(files, set.listPic, set.listPicPath, set.listPicMd5);
  AddImage(files, set.detailPic, set.detailPicPath, set.detailPicMd5);
  AddPictures(files, set.pics);
}

void Add(ServerFiles& files, const FinishLoadNetPictureDataListArgs& args)
{
  files.hasBundles = true;
  AddPictures(files, args.picList);
}

void Add(ServerFiles& files, const FinishLoadDailyPictureListArgs& args)
{
  AddPictures(files, args.picList);
}

void Add(ServerFiles& files, const FinishLoadPictureConfigArgs& args)
{
  files.hasBundles = true;
  AddPictures(files, args.picList);
}

void Add(ServerFiles& files, const FinishLoadGalleryFirstListArgs& args)
{
  files.hasBundles = true;
  for (const TempData_GalleryFirstList& list : args.allClassPicInfo)
    AddPictures(files, list.picList);
}

void Add(ServerFiles& files, const FinishLoadRecommendPictureArgs& args)
{
  files.hasBundles = true;
  AddPictures(files, args.picList);
  AddPictures(files, args.mysteryPicList);
}

void Add(ServerFiles& files, const FinishLoadPersonalRecommendDataArgs& args)
{
  files.hasBundles = true;
  AddPictures(files, args.valid_picList);
}

void Add(ServerFiles& files, const FinishLoadFlipCardRequestArgs& args)
{
  for (const TempData_FlipCardInfo& flip : args.flipCardConfigList) {
    AddPictures(files, flip.picList);
    AddPictures(files, flip.rewardList);
  }
}

void Add(ServerFiles& files, const FinishLoadFeatureConfigArgs& args)
{
  for (const TempData_FeatureConfig& feature : args.featureList)
    AddFeature(files, feature);
}

void Add(ServerFiles& files, const FinishLoadTargetFeatureConfigArgs& args)
{
  if (args.featureConfig)
    AddFeature(files, *args.featureConfig);
}

void Add(ServerFiles& files, const FinishLoadSelectSetConfigArgs& args)
{
  for (const TempData_SelectSetConfig& set : args.setList)
    AddSet(files, set);
}

void Add(ServerFiles& files, const FinishLoadTargetSelectSetConfigArgs& args)
{
  if (args.setConfig)
    AddSet(files, *args.setConfig);
}

void Add(ServerFiles& files, const FinishLoadBannerConfigArgs& args)
{
  for (const TempData_BannerConfig& banner : args.tempBannerList)
    AddImage(files, banner.picId, banner.picUrl, banner.picMd5);
}

void Add(ServerFiles& files, const FinishLoadEventConfigArgs& args)
{
  for (const TempData_EventConfig& news : args.tempEventList)
    AddImage(files, news.picId, news.filePath, news.fileMd5);
}

void Add(ServerFiles& files, const FinishLoadFacebookPicConfigArgs& args)
{
  if (!args.config)
    return;
  AddImage(files, args.config->showPicId, args.config->showPicUrl, args.config->showPicMd5);
  AddPictures(files, args.config->picList);
}

}  // namespace

template <class Args>
void ServerFilesReader::OnFinishLoad(const Args& args)
{
  ServerFiles files;
  Add(files, args);
  if (!files.pictures.empty() || !files.images.empty())
    onServerFiles.Raise(files);
}

void ServerFilesReader::OnInit()
{
  using namespace GameResponse::NetLoad;
  Listen(onFinishLoadNetPictureDataList);
  Listen(onFinishLoadDailyPictureList);
  Listen(onFinishLoadPictureConfig);
  Listen(onFinishLoadGalleryFirstList);
  Listen(onFinishLoadRecommendPicture);
  Listen(onFinishLoadPersonalRecommendData);
  Listen(onFinishLoadFlipCardRequest);
  Listen(onFinishLoadFeatureConfig);
  Listen(onFinishLoadTargetFeatureConfig);
  Listen(onFinishLoadSelectSetConfig);
  Listen(onFinishLoadTargetSelectSetConfig);
  Listen(onFinishLoadBannerConfig);
  Listen(onFinishLoadEventConfig);
  Listen(onFinishLoadFacebookPicConfig);
}

}  // namespace vessa
