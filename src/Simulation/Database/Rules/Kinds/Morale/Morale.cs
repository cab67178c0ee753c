/*
 * Scales the step from the previous morale total to the new one, for selected sources only.
 */
using VL2.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>Morale rises and falls faster or slower.</summary>
public sealed class Morale : CustomRule
{
    public MoraleChangeSource moraleChangeSource = MoraleChangeSource.All;
    public float increaseFactor = 1;
    public float decreaseFactor = 1;

    public override float OnChangeMorale(float points, float previous, MoraleChangeSource source)
    {
        if ((moraleChangeSource & source) == 0) return points;
        // With increaseFactor 2, a rise from 10 to 15 ends at 20.
        return previous + (points - previous) * (points > previous ? increaseFactor : decreaseFactor);
    }
}
