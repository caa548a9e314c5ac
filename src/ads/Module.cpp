namespace vessa {

void RegisterAds()
{
}

}  // namespace vessa
