using KX;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;

namespace Tools.League;

/// <summary>
/// Plays as somebody does who has just learnt how to send units: every few seconds half of one or two armies goes to the nearest
/// building that looks weaker. Towers, growth and who else is on the way don't come to their mind.
/// </summary>
internal sealed class Beginner(Battle battle) : ModuleBase(battle)
{
    private const float ShortestPause = 3;
    private const float LongestPause = 5;
    private const float PartToSend = 0.5f;

    private RandomGenerator chance = new(battle.setup.seed);
    private float pause = LongestPause;

    public override void Update(float deltaTime)
    {
        pause -= deltaTime;
        if (pause > 0 || battle.status != Battle.Status.Started || battle.players.firstAlivePlayer is not { } player) return;
        pause = float.Lerp(ShortestPause, LongestPause, (float)chance.NextDouble());
        var strongest = battle.gameplay.points.Where(point => point.owner == player)
            .OrderByDescending(point => point.garrison.value).Take(2).ToList();
        if (strongest.Count == 0 || Attack(player, strongest[..1]) || Attack(player, strongest)) return;
        player.UpgradeBuildings(strongest[..1], InputAction.UpgradeToNextLevel);
    }

    /// <returns>Whether there is a building that looks weaker.</returns>
    public static bool Attack(Player player, List<PointInfo> from, float part = PartToSend)
    {
        var army = from.Sum(point => Player.CountToMove(point, part));
        var target = player.battle.gameplay.points
            .Where(point => !player.battle.players.InAlliance(point.owner, player) && point.garrison.value < army
                && from.TrueForAll(source => source.garrison.HasWayTo(point)))
            .MinBy(point => Vector2.Distance(point.position, from[0].position));
        return target != null && player.MoveUnits(from, target, part);
    }
}
