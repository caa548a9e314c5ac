namespace vessa {

void RegisterActivities() {}

}  // namespace vessa
