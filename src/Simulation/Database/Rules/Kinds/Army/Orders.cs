using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

// Which orders the player can give to their units.

/// <summary>Restricts which buildings can send units, and to which buildings.</summary>
public sealed class MoveUnits : CustomRule
{
    public PointInfo.Type fromTypes;
    public PointInfo.Type toTypes;

    /// <summary>The owner of the target building, relative to the player.</summary>
    public PlayersModule.PlayersFilter targetFilter;

    public override bool CanMoveUnits(PointInfo from, PointInfo to)
        => (fromTypes & from.type) != 0 && (toTypes & to.type) != 0 && from.battle.players.CompareMyRelations(to.owner, from.owner, targetFilter);
}

/// <summary>Limits which shares of a garrison can be sent.</summary>
public sealed class Percent : CustomRule
{
    /// <summary>Whether a quarter, half, three quarters and all can be sent.</summary>
    public bool[] percents = [true, true, true, true];

    public override bool CanSendQuarters(int quarters) => percents.ElementAtOrDefault(quarters - 1);
}
