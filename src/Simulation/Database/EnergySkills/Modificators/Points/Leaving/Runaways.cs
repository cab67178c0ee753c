using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Makes units leave a building because of a skill, not by an order of their owner.</summary>
internal static class Runaways
{
    /// <summary>The buildings to which units can run, the nearest first.</summary>
    /// <param name="owners">The owners of these buildings, relative to <paramref name="player"/>.</param>
    public static IEnumerable<PointInfo> FindRefuges(PointInfo from, Player player, PlayersModule.PlayersFilter owners)
        => from.battle.gameplay.points
            .Where(to => to != from && from.battle.players.CompareMyRelations(to.owner, player, owners) && from.garrison.HasWayTo(to))
            .Select(to => (to, road: from.battle.units.FindWay(from, to, out _, isForced: true)))
            .Where(way => way.road != null).OrderBy(way => way.road!.spline.length).Select(way => way.to);

    /// <summary>Makes units change to a player's side and run to the first building that <see cref="FindRefuges"/> finds.</summary>
    /// <inheritdoc cref="FindRefuges"/>
    public static void Defect(PointInfo from, int count, Player player, PlayersModule.PlayersFilter owners)
    {
        if (FindRefuges(from, player, owners).FirstOrDefault() is { } refuge)
            from.garrison.Go(refuge, count, isSentByEnemySkill: true, defaultOwner: player);
    }
}
