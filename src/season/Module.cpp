namespace vessa {

void RegisterWarehouse();

void RegisterSeason()
{
  RegisterWarehouse();
}

}  // namespace vessa
