using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>More units wait in the player's buildings when the match begins.</summary>
public sealed class HouseUnitsAddOnStart : CustomRule
{
    /// <summary>So many times as many instead of so many more.</summary>
    public bool asPercent;
    public float addUnitsOnStart;

    public override void OnBattleStart(Player player)
    {
        foreach (var point in Garrison.OneEach(player.battle.gameplay.points))
            if (point.owner == player) point.garrison.Add(asPercent ? point.garrison.value * (addUnitsOnStart - 1) : addUnitsOnStart);
    }
}
