using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>Changes how hard units hit those in a building.</summary>
public abstract class ArrivalRule : CustomRule
{
    public float factor = 1;

    /// <summary>Of the building that is attacked.</summary>
    public PointInfo.Type villageType = PointInfo.Type.All;

    /// <summary>Whose building it is, seen from those who attack.</summary>
    public PlayersModule.PlayersFilter targetFilter;

    /// <summary>Who attacks, seen from whom the building belongs to.</summary>
    public PlayersModule.PlayersFilter sourceFilter;

    protected bool IsFor(Player attacker, PointInfo point)
    {
        var players = attacker.battle.players;
        return (villageType & point.type) != 0 && players.CompareMyRelations(point.owner, attacker, targetFilter)
            && players.CompareMyRelations(attacker, point.owner, sourceFilter);
    }
}
