namespace vessa {

void RegisterSeason()
{
}

}  // namespace vessa
