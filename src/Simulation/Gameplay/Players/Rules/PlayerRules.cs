using VL2.Database;
using VL2.Database.EnergySkills;

namespace VL2.Gameplay;

/// <summary>All special rules of a player, for example from the map, the hero and the hero's gear.</summary>
public sealed class PlayerRules
{
    private readonly Player player;
    private readonly RuleList created, started, ticks, times;

    /// <summary>The rules that apply from sudden death on.</summary>
    private readonly CustomRule[] late;
    private readonly ArtifactInfo[] artifacts;

    public PlayerRules(Player player)
    {
        this.player = player;
        artifacts = RuleSources.FindArtifacts(player);
        var first = RuleSources.Find(player, artifacts);
        late = RuleSources.FindLate(player);
        var rules = new RuleList(player, first, late);
        ownSkills = [.. first.Concat(late).Select(rule => rule.ownSkill).OfType<SkillData>().Distinct()];
        addedCard = Array.Find(first, rule => rule.addedCard != null)?.addedCard;
        created = rules.With(nameof(CustomRule.OnPlayerCreated));
        started = rules.With(nameof(CustomRule.OnBattleStart));
        ticks = rules.With(nameof(CustomRule.AdvanceTick));
        times = rules.With(nameof(CustomRule.GetBattleTime));
        army = new(player, rules);
        buildings = new(player, rules);
        skills = new(player, rules);
        sight = new(player, rules);
    }

    /// <summary>The skills that the rules cast automatically.</summary>
    public IReadOnlyList<SkillData> ownSkills { get; }

    /// <summary>An additional card from a rule, or null.</summary>
    public SlotSkillInfo? addedCard { get; }

    public ArmyRules army { get; }
    public BuildingRules buildings { get; }
    public SkillRules skills { get; }
    public SightRules sight { get; }

    /// <summary>The artifact that improves this card or talent; null if there is none.</summary>
    public ArtifactInfo? FindArtifact(SlotSkillInfo card)
        => player.battle.setup.matchingResult.isShared ? null
            : Array.Find(artifacts, artifact => Array.Exists(artifact.rules, rule => rule.GetSkillUpgrades(card).Length > 0));

    /// <summary>Called when the player has been created completely.</summary>
    public void OnPlayerCreated()
    {
        foreach (var rule in created) rule.OnPlayerCreated(player);
    }

    public void OnBattleStarted()
    {
        foreach (var rule in started) rule.OnBattleStart(player);
    }

    /// <summary>Called when the rules of sudden death begin to apply.</summary>
    public void OnLateRulesBegin()
    {
        foreach (var rule in late)
        {
            if (!rule.IsValid(player, player.battle.tick)) continue;
            rule.OnPlayerCreated(player);
            rule.OnBattleStart(player);
        }
        player.army.RecalculateUnitsMaxCount();
    }

    public void AdvanceTick(float deltaTime)
    {
        foreach (var rule in ticks) rule.AdvanceTick(player, deltaTime);
    }

    /// <summary>Defeats the player when a time limit set by a rule has passed.</summary>
    public void UpdateTimeMod()
    {
        if (player.values.ended) return;
        var time = player.battle.time.GetBattleTime();
        var timeout = time;
        foreach (var rule in times) timeout = rule.GetBattleTime(timeout);
        if (time > timeout) player.battle.gameMod.ForceDefeat(player, Battle.Results.DefeatStatus.Surrender);
    }
}
