namespace vessa {

void RegisterCards() {}

}  // namespace vessa
