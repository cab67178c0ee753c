using Tools.League;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay;
using VL2.Gameplay.Modules;

namespace Tools.Campaign;

/// <summary>
/// Knows nothing but how to send: every four seconds half of the fullest village goes to the nearest building that looks weaker. Whoever plays
/// no better than that should still see every land at the lowest difficulty.
/// </summary>
internal sealed class PlainPlayer(Battle battle) : ModuleBase(battle)
{
    private const float Pause = 4;

    private float pause = Pause;

    public override void Update(float deltaTime)
    {
        pause -= deltaTime;
        if (pause > 0 || battle.status != Battle.Status.Started || battle.players.firstAlivePlayer is not { } player) return;
        pause = Pause;
        var fullest = battle.gameplay.points.Where(point => point.owner == player).MaxBy(point => point.garrison.value);
        if (fullest != null) Beginner.Attack(player, [fullest]);
    }
}

/// <summary>
/// A newcomer who first builds what the lesson of the map shows, and then thinks for long, sends all who are at home in one village, and doesn't see
/// which village has most of them. They should win where people learn to play.
/// </summary>
internal sealed class Pupil(Battle battle) : ModuleBase(battle)
{
    private const float Pause = 8;
    private const int SmallestArmy = 8;

    private RandomGenerator chance = new(battle.setup.seed);
    private float pause = Pause;

    public override void Update(float deltaTime)
    {
        pause -= deltaTime;
        if (pause > 0 || battle.status != Battle.Status.Started || battle.players.firstAlivePlayer is not { } player) return;
        pause = Pause;
        var own = battle.gameplay.points.Where(point => point.owner == player && point.garrison.value >= SmallestArmy).ToList();
        if (own.Count == 0) return;
        var chosen = own[chance.Next(own.Count)];
        if (FindTask() is var task and not InputAction.None) player.UpgradeBuildings([chosen], task);
        else Beginner.Attack(player, [chosen], part: 1);
    }

    private InputAction FindTask() => battle.tutorials.finger?.task switch
    {
        FingerTask.Upgrade => InputAction.UpgradeToNextLevel,
        FingerTask.Convert => InputAction.ConvertToTower,
        _ => InputAction.None,
    };
}
