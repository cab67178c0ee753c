using Tools.League;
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
