namespace vessa {

void RegisterAccount() {}

}  // namespace vessa
