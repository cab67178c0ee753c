using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>New units wait in each building that the player takes.</summary>
public sealed class PlayerOnCatchAddUnits : CustomRule
{
    public int addUnitsAmount;

    public override void OnCatch(Player newOwner, PointInfo point) => point.garrison.Add(addUnitsAmount);
}
