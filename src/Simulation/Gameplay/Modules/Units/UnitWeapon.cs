namespace VL2.Gameplay.Modules.Units;

/// <summary>
/// The weapon of a unit follows its owner's forges. The unit changes it while it walks: it has a better one halfway through the
/// movement, and lays a better one down only at the end.
/// </summary>
public readonly struct UnitWeapon(Unit unit)
{
    private ref Unit.Values values => ref unit.values;

    public void Upgrade(int weapon) => ChangeWeapon(weapon, isBetter: true);

    public void Downgrade(int weapon) => ChangeWeapon(weapon, isBetter: false);

    /// <summary>Takes up what skills have lent since the last tick, and lays down what they no longer lend.</summary>
    internal void UpdateAdditionalSmithyLevel()
    {
        ref var values = ref this.values;
        var level = (sbyte)(values.fixedAdditionalSmithyLevel + values.additionalSmithyLevel);
        if (values.actualAdditionalSmithyLevel < level) Upgrade(values.animation.newWeapon);
        else if (values.actualAdditionalSmithyLevel > level) Downgrade(values.animation.newWeapon);
        values.actualAdditionalSmithyLevel = level;
        values.additionalSmithyLevel = 0;
    }

    /// <summary>
    /// Begins to change the weapon. What counts is the one that the unit will have in the end: it may still be busy with the last change.
    /// </summary>
    private void ChangeWeapon(int weapon, bool isBetter)
    {
        ref var values = ref this.values;
        ref var animation = ref values.animation;
        var lent = (sbyte)(values.additionalSmithyLevel + values.fixedAdditionalSmithyLevel);
        if (animation.newWeapon + lent == weapon) return;
        animation = new()
        {
            weapon = animation.weapon,
            newWeapon = weapon,
            needUpgrade = isBetter,
            needDowngrade = !isBetter,
            downgradeTimer = isBetter ? 0 : unit.owner.race.unit.holdDowngradeSpriteDuration,
        };
    }
}
