namespace VL2.Gameplay.Modules;

/// <summary>Reports the local player's statistics to the profile periodically, so that achievements appear during the match.</summary>
public sealed class PlayerStatisticModule(Battle battle) : ModuleBase(battle)
{
    private const float TIME_TO_UPDATE = 10;

    private readonly bool enabled = battle.parameters.common.tellsStatistics != 0;
    private float timeToUpdate = TIME_TO_UPDATE;

    public override void Update(float deltaTime)
    {
        timeToUpdate -= deltaTime;
        if (timeToUpdate > 0) return;
        timeToUpdate = TIME_TO_UPDATE;
        if (!enabled || battle.HasMode(Battle.Mode.Replay)) return;
        if (battle.players.firstLocalPlayerNotBot is { } player) battle.host.localPlayers.UpdateStatistics(new(player), isMatchOver: false);
    }
}
