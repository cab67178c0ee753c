/*
 * Cuts a new morale total to the cap, whatever its source and the previous total.
 */
using VL2.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>Morale doesn't rise higher.</summary>
public sealed class MaxMorale : CustomRule
{
    public float maxMoralePoints;

    public override float OnChangeMorale(float points, float previous, MoraleChangeSource source) => float.Min(points, maxMoralePoints);
}
