namespace vessa {

void RegisterAchievements()
{
}

}  // namespace vessa
