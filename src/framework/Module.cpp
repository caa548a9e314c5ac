namespace vessa {

void RegisterFramework() {}

}  // namespace vessa
