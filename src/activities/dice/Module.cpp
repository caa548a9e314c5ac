namespace vessa {

void RegisterDice() {}

}  // namespace vessa
