using VL2.Database;

namespace VL2.Gameplay.Modules.Gameplay;

public sealed partial class BaseModule
{
    /// <summary>Begins to turn the building into another, if that is allowed and paid for.</summary>
    public bool UpgradeTo(BuildingInfo? toInfo, Player newOwner) => throw new NotImplementedException();

    public bool CanUpgradeTo(BuildingInfo? toInfo) => throw new NotImplementedException();

    public void StopUpgrade(bool interrupted) => throw new NotImplementedException();

    private void UpdateUpgrade(float deltaTime) => throw new NotImplementedException();
}
