namespace vessa {

void RegisterSignIn()
{
}

}  // namespace vessa
