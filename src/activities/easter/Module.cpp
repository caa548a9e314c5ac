namespace vessa {

void RegisterEaster() {}

}  // namespace vessa
