/*
 * Lifts a new morale total to the floor, even if the previous one was lower.
 */
using VL2.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>Morale doesn't fall lower.</summary>
public sealed class MinMorale : CustomRule
{
    public float minMoralePoints;

    public override float OnChangeMorale(float points, float previous, MoraleChangeSource source) => float.Max(points, minMoralePoints);
}
