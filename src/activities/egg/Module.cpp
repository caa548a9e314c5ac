namespace vessa {

void RegisterEgg() {}

}  // namespace vessa
