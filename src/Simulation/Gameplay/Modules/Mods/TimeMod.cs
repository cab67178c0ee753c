using VL2.Database;

namespace VL2.Gameplay.Modules.Mods;

/// <summary>Speeds up a timed match towards its end, and then decides it by the number of buildings.</summary>
internal sealed class TimeMod : ModBase
{
    private readonly BattleParametersInfo.TimeMod.Item[] phases;

    public TimeMod(Module control) : base(control)
    {
        var common = battle.parameters.common;
        phases = common.timeModParameters.items ?? [];
        control.values.cooldown = battle.setup.isCampaign
            ? battle.map.campaign.GetTimeModCooldown(battle.setup.matchingParameters.aiComplexity)
            : common.timeModTimeout;
    }

    public override void AdvanceTick(float deltaTime)
    {
        ref var values = ref control.values;
        if (values.cooldown <= 0) return;
        values.cooldown -= deltaTime;
        for (var i = values.timeIndex + 1; i < phases.Length; i++)
        {
            if (values.cooldown > phases[i].cooldown) continue;
            values.timeIndex = i;
            battle.time.SetTimeScale(ModuleGroup.Gameplay, phases[i].speed);
        }
        if (values.cooldown <= 0) EndMatch();
    }

    private void EndMatch()
    {
        var most = players.Max(CountPoints);
        // the leader needs this many times as many buildings as any opponent, otherwise the match is a draw
        var lead = battle.parameters.common.timeModLead;
        var first = players.Where(player => CountPoints(player) == most || lead * CountPoints(player) > most).ToList();
        if (first.Exists(player => !battle.players.InAlliance(player, first[0]))) control.ForceDraw();
        else control.End(first[0]);
    }

    /// <summary>Counts the buildings of the player and all allies, except those of defeated players.</summary>
    private int CountPoints(Player player)
        => battle.gameplay.points.Count(point => !point.owner.values.dead && battle.players.InAlliance(point.owner, player));
}
