namespace VL2.Gameplay.Modules.Units;

/// <summary>The weapon of a unit. Each change is animated: a better weapon appears halfway through the animation, a worse one at its end.</summary>
public readonly struct UnitWeapon(Unit unit)
{
    private ref Unit.Values values => ref unit.values;

    public void Upgrade(int weapon) => ChangeWeapon(weapon, isBetter: true);

    public void Downgrade(int weapon) => ChangeWeapon(weapon, isBetter: false);

    /// <summary>Applies the weapon levels that skills have added or stopped adding since the last tick.</summary>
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
    /// Starts the change to a weapon of this level. Does nothing if the unit's own weapon level plus the levels from skills already equals it.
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

/// <summary>A change of a player's forges. At the next tick the player's units and buildings take the new weapon.</summary>
public struct UnitAnimationTask
{
    public int owner;
    public AnimationType animationType;
    public sbyte weapon;

    internal static void Add(Player player, AnimationType type)
    {
        var tasks = player.battle.currentState.animationTasks;
        ref var list = ref player.battle.currentState.lists.value.animationTasks;
        if (type == AnimationType.Upgrade)
            foreach (var slot in tasks.In(list))
                if (tasks[slot].owner == player.index && tasks[slot].animationType == AnimationType.Downgrade) tasks.Remove(ref list, slot);
        tasks[tasks.Add(ref list)] = new() { owner = player.index, animationType = type, weapon = player.values.smithies.currentWeaponLevel };
    }

    /// <summary>Applies the pending changes of the player's forges in their order.</summary>
    internal static void ApplyAll(Player player)
    {
        var tasks = player.battle.currentState.animationTasks;
        ref var list = ref player.battle.currentState.lists.value.animationTasks;
        foreach (var slot in tasks.In(list))
        {
            var task = tasks[slot];
            if (task.owner != player.index) continue;
            tasks.Remove(ref list, slot);
            ArmUnits(player, task);
            ArmBuildings(player, task.weapon);
        }
    }

    private static void ArmUnits(Player player, UnitAnimationTask task)
    {
        foreach (var group in player.battle.units.groups)
        {
            if (group.owner != player) continue;
            foreach (var unit in group.units)
            {
                if (task.animationType == AnimationType.Upgrade) unit.weapon.Upgrade(task.weapon);
                else unit.weapon.Downgrade(task.weapon);
            }
        }
    }

    private static void ArmBuildings(Player player, sbyte weapon)
    {
        foreach (var point in player.battle.gameplay.points)
            if (point.owner == player) point.garrison.values.weapon = weapon;
    }

    public enum AnimationType
    {
        Upgrade,
        Downgrade,
    }
}
