using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay;

/// <summary>How well the player's units and buildings do.</summary>
public sealed partial class Player
{
    public void RecalculateCoefficients() => throw new NotImplementedException();

    /// <summary>How many defenders one attacking unit kills, before the defence.</summary>
    public float GetDamageCoefficient() => throw new NotImplementedException();

    public float CalculateDamageCoefficientByWeapon(int weapon) => throw new NotImplementedException();

    public float GetShieldCoefficient(PointInfo.Type type, int additionalSmithyLevel) => throw new NotImplementedException();

    public float GetShieldPercent(float morale, int additionalSmithyLevel) => throw new NotImplementedException();

    public float GetUnitsSpeed(bool withoutMorale = false) => throw new NotImplementedException();

    /// <summary>How fast buildings make units: slower the nearer the army is to its limit.</summary>
    public float GetIncreaseRate() => throw new NotImplementedException();

    public float GetUnitsMaxCount() => throw new NotImplementedException();

    public void RecalculateUnitsMaxCount() => throw new NotImplementedException();

    public void AddUnits(int count) => throw new NotImplementedException();

    public void SubtractUnits(int count) => throw new NotImplementedException();

    public float GetUpgradeTimeCoefficient(PointInfo from, BuildingInfo toInfo) => throw new NotImplementedException();

    public float GetBuildingTimeCoefficient(BuildingInfo from, BuildingInfo to) => throw new NotImplementedException();

    /// <summary>The player has won or lost a building that changes weapons, such as a forge.</summary>
    public void OnPointActivated(BuildingInfo? building, KX.Vector2 position) => throw new NotImplementedException();

    public void OnPointDeactivated(BuildingInfo? building, KX.Vector2 position) => throw new NotImplementedException();
}
