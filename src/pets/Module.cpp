namespace vessa {

void RegisterPets()
{
}

}  // namespace vessa
