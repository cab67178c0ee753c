namespace VL2.Gameplay.Modules.Units;

/// <summary>Whether others see a unit.</summary>
public readonly struct UnitVisibility(Unit unit)
{
    private ref Unit.Values values => ref unit.values;

    /// <summary>Whether others can't see the unit, by a skill or because of tall grass: then towers don't shoot at it.</summary>
    public bool invisible
    {
        get
        {
            ref var values = ref this.values;
            return values.invisibleTimer > values.invisibilityFadeinDuration || unit.hold.holder?.CalculateAlpha(values) <= 0
                || 1 - values.grassAlpha <= unit.battle.grassConfig.invisibilityInfo.invisibleAlphaValue;
        }
    }

    /// <summary>How far a skill hides the unit: 1 is fully. In its last moments others begin to see the unit again.</summary>
    public float invisibility => values.invisibleTimer <= 0 ? 0 : float.Min(1, values.invisibleTimer / values.invisibilityFadeinDuration);

    /// <summary>Lets a skill hide the unit.</summary>
    /// <param name="fadein">For how many seconds at the end others begin to see it again.</param>
    internal void Hide(float duration, float fadein)
    {
        values.invisibleTimer = duration;
        values.invisibilityFadeinDuration = fadein;
    }

    /// <summary>Hides the unit from towers for this tick. They look for targets only after all units have moved.</summary>
    internal void HideFromTowers() => values.blindSpotTicks = 2;

    /// <summary>Lets the unit vanish little by little in tall grass, and come to sight again outside.</summary>
    internal void SetGrassAffect(bool isInGrass, float deltaTime)
    {
        var grass = unit.battle.grassConfig;
        var target = isInGrass ? grass.targetAlphaVisible : grass.targetAlphaInvisible;
        var duration = isInGrass ? grass.invisibilityInfo.fadeoutDuration : grass.invisibilityInfo.fadeinDuration;
        ref var alpha = ref values.grassAlpha;
        alpha = deltaTime < duration ? alpha + (target - alpha) * (deltaTime / duration) : target;
    }
}
