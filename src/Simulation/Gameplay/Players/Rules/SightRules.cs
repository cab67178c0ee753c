using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay;

/// <summary>What a player's own rules hide and show. Nothing in the match itself depends on it.</summary>
public sealed class SightRules(Player player, RuleList rules)
{
    private readonly RuleList shown = rules.With(nameof(CustomRule.IsShowClouds));
    private readonly RuleList hidden = rules.With(nameof(CustomRule.IsHideClouds));
    private readonly RuleList defence = rules.With(nameof(CustomRule.GetVisualDefenseFactor));
    private readonly RuleList attack = rules.With(nameof(CustomRule.GetVisualAttackFactor));
    private readonly RuleList clock = rules.With(nameof(CustomRule.GetTimeLeft));

    /// <summary>Whether the player sees how many are in the building, though others don't.</summary>
    public bool IsShown(PointInfo point)
    {
        foreach (var rule in shown)
            if (rule.IsShowClouds(player, point)) return true;
        return false;
    }

    public bool IsHidden(PointInfo point)
    {
        foreach (var rule in hidden)
            if (rule.IsHideClouds(player, point)) return true;
        return false;
    }

    /// <summary>A factor for those who are told beforehand how a fight will end.</summary>
    public float GetDefenceFactor(PointInfo point)
    {
        var factor = 1f;
        foreach (var rule in defence) factor = rule.GetVisualDefenseFactor(factor, point);
        return factor;
    }

    /// <inheritdoc cref="GetDefenceFactor"/>
    public float GetAttackFactor(PointInfo point)
    {
        var factor = 1f;
        foreach (var rule in attack) factor = rule.GetVisualAttackFactor(factor, point);
        return factor;
    }

    /// <summary>What the clock shows instead of the usual seconds, if that is something else; not in sudden death, which has its own time.</summary>
    public float? GetClock()
    {
        float? seconds = null;
        if (player.battle.suddenDeathModule?.IsSuddenDeath() == true) return null;
        foreach (var rule in clock) seconds = float.Max(0, rule.GetTimeLeft(player));
        return seconds;
    }
}
