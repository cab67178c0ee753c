using VL2.Database;

namespace VL2.Gameplay.Modules.Mods;

/// <summary>A match of limited time, faster towards its end. Whoever then holds the most buildings wins.</summary>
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
        // a player who comes close enough to the first denies them the victory
        var lead = battle.parameters.common.timeModLead;
        var first = players.Where(player => CountPoints(player) == most || lead * CountPoints(player) > most).ToList();
        if (first.Exists(player => !battle.players.InAlliance(player, first[0]))) control.ForceDraw();
        else control.End(first[0]);
    }

    /// <summary>The buildings of all allies together, without what somebody who has given up still holds for a moment.</summary>
    private int CountPoints(Player player)
        => battle.gameplay.points.Count(point => !point.owner.values.dead && battle.players.InAlliance(point.owner, player));
}
