namespace VL2.Gameplay.Modules.Units;

/// <summary>The visibility of a unit to other players.</summary>
public readonly struct UnitVisibility(Unit unit)
{
    private ref Unit.Values values => ref unit.values;

    /// <summary>Whether a skill or tall grass hides the unit from enemies. Towers can't aim at the unit then.</summary>
    public bool invisible
    {
        get
        {
            ref var values = ref this.values;
            return values.invisibleTimer > values.invisibilityFadeinDuration || unit.hold.controller?.CalculateAlpha(values) <= 0
                || 1 - values.grassAlpha <= unit.battle.grassConfig.invisibilityInfo.invisibleAlphaValue;
        }
    }

    /// <summary>How much a skill hides the unit, up to 1. Towards the end the unit fades in again.</summary>
    public float invisibility => values.invisibleTimer <= 0 ? 0 : float.Min(1, values.invisibleTimer / values.invisibilityFadeinDuration);

    /// <summary>Hides the unit from enemies.</summary>
    /// <param name="fadein">The duration of the fade-in at the end, in seconds.</param>
    internal void Hide(float duration, float fadein)
    {
        values.invisibleTimer = duration;
        values.invisibilityFadeinDuration = fadein;
    }

    /// <summary>Hides the unit from towers for this tick. The value is 2, since the unit reduces it once before towers look for targets.</summary>
    internal void HideFromTowers() => values.blindSpotTicks = 2;

    /// <summary>Fades the unit out in tall grass, and in again outside.</summary>
    internal void SetGrassAffect(bool isInGrass, float deltaTime)
    {
        var grass = unit.battle.grassConfig;
        var target = isInGrass ? grass.targetAlphaVisible : grass.targetAlphaInvisible;
        var duration = isInGrass ? grass.invisibilityInfo.fadeoutDuration : grass.invisibilityInfo.fadeinDuration;
        ref var alpha = ref values.grassAlpha;
        alpha = deltaTime < duration ? alpha + (target - alpha) * (deltaTime / duration) : target;
    }
}
