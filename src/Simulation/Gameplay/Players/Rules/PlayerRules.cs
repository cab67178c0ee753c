using VL2.Database;
using VL2.Database.EnergySkills;

namespace VL2.Gameplay;

/// <summary>What is different for one player: all that the map, the heroes and their trees bring along, in the order in which it adds up.</summary>
public sealed class PlayerRules
{
    private readonly Player player;
    private readonly RuleList created, started, ticks, times;

    /// <summary>The rules that come when the match has lasted too long.</summary>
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

    /// <summary>The skills that rules cast by themselves.</summary>
    public IReadOnlyList<SkillData> ownSkills { get; }

    /// <summary>A card that the player has beside their own.</summary>
    public SlotSkillInfo? addedCard { get; }

    public ArmyRules army { get; }
    public BuildingRules buildings { get; }
    public SkillRules skills { get; }
    public SightRules sight { get; }

    /// <summary>The artifact by which a card or a talent of the player does something else than usual, if there is one.</summary>
    public ArtifactInfo? FindArtifact(SlotSkillInfo card)
        => player.battle.setup.matchingResult.isShared ? null
            : Array.Find(artifacts, artifact => Array.Exists(artifact.rules, rule => rule.GetSkillUpgrades(card).Length > 0));

    /// <summary>Tells the rules that all of the player is there.</summary>
    public void OnPlayerCreated()
    {
        foreach (var rule in created) rule.OnPlayerCreated(player);
    }

    public void OnBattleStarted()
    {
        foreach (var rule in started) rule.OnBattleStart(player);
    }

    /// <summary>Begins the match for the late rules.</summary>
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

    /// <summary>Defeats the player once the time is over that some rules give.</summary>
    public void UpdateTimeMod()
    {
        if (player.values.ended) return;
        var time = player.battle.time.GetBattleTime();
        var timeout = time;
        foreach (var rule in times) timeout = rule.GetBattleTime(timeout);
        if (time > timeout) player.battle.gameMod.ForceDefeat(player, Battle.Results.DefeatStatus.Surrender);
    }
}
