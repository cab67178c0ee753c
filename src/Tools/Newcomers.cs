using KX;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;

namespace Tools;

/// <summary>A simulated newcomer, who only acts from time to time.</summary>
/// <param name="firstPause">Seconds until the first action.</param>
internal abstract class SimulatedNewcomer(Battle battle, float firstPause) : ModuleBase(battle)
{
    private float pause = firstPause;

    public sealed override void Update(float deltaTime)
    {
        pause -= deltaTime;
        if (pause > 0 || battle.status != Battle.Status.Started || battle.players.firstAlivePlayer is not { } player) return;
        pause = ChoosePause();
        Act(player);
    }

    /// <summary>Seconds until the next action.</summary>
    protected abstract float ChoosePause();

    protected abstract void Act(Player player);

    /// <summary>The player's buildings that are on the screen, because others can't be clicked.</summary>
    protected static IEnumerable<PointInfo> FindOwn(Player player) => FindOnScreen(player).Where(point => point.owner == player);

    /// <summary>Sends a share of the garrisons to the nearest building that looks weaker.</summary>
    /// <returns>Whether an attack was ordered.</returns>
    protected static bool Attack(Player player, List<PointInfo> from, float part)
    {
        var army = from.Sum(point => Player.CountToMove(point, part));
        var target = FindOnScreen(player)
            .Where(point => !player.battle.players.InAlliance(point.owner, player) && point.garrison.value < army
                && from.TrueForAll(source => source.garrison.HasWayTo(point)))
            .MinBy(point => Vector2.Distance(point.position, from[0].position));
        return target != null && player.MoveUnits(from, target, part);
    }

    private static IEnumerable<PointInfo> FindOnScreen(Player player)
        => player.battle.gameplay.points.Where(point => player.battle.multiscreen.IsPointInsideScreen(player, point));
}

/// <summary>Every few seconds attacks the nearest building that looks weaker. If there is none, tries to upgrade a building.</summary>
internal sealed class UpgradingAttacker(Battle battle) : SimulatedNewcomer(battle, LongestPause)
{
    private const float ShortestPause = 3, LongestPause = 5, PartToSend = 0.5f;

    private RandomGenerator chance = new(battle.setup.seed);

    protected override float ChoosePause() => float.Lerp(ShortestPause, LongestPause, (float)chance.NextDouble());

    protected override void Act(Player player)
    {
        var strongest = FindOwn(player).OrderByDescending(point => point.garrison.value).Take(2).ToList();
        if (strongest.Count == 0 || Attack(player, strongest[..1], PartToSend) || Attack(player, strongest, PartToSend)) return;
        player.UpgradeBuildings(strongest[..1], InputAction.UpgradeToNextLevel);
    }
}

/// <summary>
/// Every four seconds sends half of the largest garrison to the nearest building that looks weaker, and does nothing else. Even such players should
/// win most battles of the campaign at the lowest difficulty.
/// </summary>
internal sealed class SimpleAttacker(Battle battle) : SimulatedNewcomer(battle, Pause)
{
    private const float Pause = 4, PartToSend = 0.5f;

    protected override float ChoosePause() => Pause;

    protected override void Act(Player player)
    {
        var fullest = FindOwn(player).MaxBy(point => point.garrison.value);
        if (fullest != null) Attack(player, [fullest], PartToSend);
    }
}

/// <summary>
/// Every eight seconds, builds what the map's tutorial shows at that moment. If it shows nothing to build, attacks with the whole garrison of a
/// random building. Such players should win most battles on maps with a tutorial, at the lowest difficulty.
/// </summary>
internal sealed class TutorialFollower(Battle battle) : SimulatedNewcomer(battle, Pause)
{
    private const float Pause = 8;
    private const int SmallestArmy = 8;

    private RandomGenerator chance = new(battle.setup.seed);

    protected override float ChoosePause() => Pause;

    protected override void Act(Player player)
    {
        var own = FindOwn(player).Where(point => point.garrison.value >= SmallestArmy).ToList();
        if (own.Count == 0) return;
        var chosen = own[chance.Next(own.Count)];
        if (FindTask(player.battle) is var task and not InputAction.None) player.UpgradeBuildings([chosen], task);
        else Attack(player, [chosen], part: 1);
    }

    private static InputAction FindTask(Battle battle) => battle.tutorials.finger?.task switch
    {
        FingerTask.Upgrade => InputAction.UpgradeToNextLevel,
        FingerTask.Convert => InputAction.ConvertToTower,
        _ => InputAction.None,
    };
}
