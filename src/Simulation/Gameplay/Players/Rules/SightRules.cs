using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay;

/// <summary>How a player's special rules change what the player sees, such as the size of garrisons. The match itself isn't affected.</summary>
public sealed class SightRules(Player player, RuleList rules)
{
    private readonly RuleList shown = rules.With(nameof(CustomRule.IsShowClouds));
    private readonly RuleList hidden = rules.With(nameof(CustomRule.IsHideClouds));
    private readonly RuleList defence = rules.With(nameof(CustomRule.GetVisualDefenseFactor));
    private readonly RuleList attack = rules.With(nameof(CustomRule.GetVisualAttackFactor));
    private readonly RuleList clock = rules.With(nameof(CustomRule.GetTimeLeft));

    /// <summary>Whether a rule shows the player how many units are in a building, although that is usually hidden.</summary>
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

    /// <summary>A factor for a building's defence in the forecast of a fight that the player sees.</summary>
    public float GetDefenceFactor(PointInfo point)
    {
        var factor = 1f;
        foreach (var rule in defence) factor = rule.GetVisualDefenseFactor(factor, point);
        return factor;
    }

    /// <summary>A factor for the strength of the units that attack a building, in the forecast of a fight that the player sees.</summary>
    public float GetAttackFactor(PointInfo point)
    {
        var factor = 1f;
        foreach (var rule in attack) factor = rule.GetVisualAttackFactor(factor, point);
        return factor;
    }

    /// <summary>
    /// The seconds to display instead of the usual match time; null if no rule sets them, or in sudden death, which has its own display.
    /// </summary>
    public float? GetClock()
    {
        float? seconds = null;
        if (player.battle.suddenDeathModule?.IsSuddenDeath() == true) return null;
        foreach (var rule in clock) seconds = float.Max(0, rule.GetTimeLeft(player));
        return seconds;
    }
}
