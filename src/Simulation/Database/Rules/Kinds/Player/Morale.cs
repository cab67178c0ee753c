using VL2.Gameplay;

namespace VL2.Database.CustomRules;

// The morale of the player's army.

/// <summary>Morale rises and falls faster or slower.</summary>
public sealed class Morale : CustomRule
{
    public MoraleChangeSource moraleChangeSource = MoraleChangeSource.All;
    public float increaseFactor = 1;
    public float decreaseFactor = 1;

    public override float OnChangeMorale(float points, float previous, MoraleChangeSource source)
    {
        if ((moraleChangeSource & source) == 0) return points;
        return previous + (points - previous) * (points > previous ? increaseFactor : decreaseFactor);
    }
}

/// <summary>The player begins with some morale.</summary>
public sealed class MoraleOnStart : CustomRule
{
    public float moralePoints;

    public override void OnPlayerCreated(Player player) => player.morale.AddOnStart(moralePoints);
}

/// <summary>Limits how high morale can rise.</summary>
public sealed class MaxMorale : CustomRule
{
    public float maxMoralePoints;

    public override float OnChangeMorale(float points, float previous, MoraleChangeSource source) => float.Min(points, maxMoralePoints);
}

/// <summary>Limits how low morale can fall.</summary>
public sealed class MinMorale : CustomRule
{
    public float minMoralePoints;

    public override float OnChangeMorale(float points, float previous, MoraleChangeSource source) => float.Max(points, minMoralePoints);
}
