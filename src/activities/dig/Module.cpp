namespace vessa {

void RegisterDig()
{
}

}  // namespace vessa
