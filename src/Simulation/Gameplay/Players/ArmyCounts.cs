using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay;

/// <summary>The sizes of all players' armies. They are counted together, which is faster than a separate count for each player.</summary>
internal sealed class ArmyCounts(Battle battle)
{
    private readonly Army[] armies = new Army[PlayersModule.MaxPlayersCount];

    public ref readonly Army this[int player] => ref armies[player];

    /// <summary>Counts all armies. The numbers stay the same until the next call.</summary>
    public void Count()
    {
        Array.Clear(armies);
        CountBuildings();
        CountGroups();
        foreach (var tunnel in battle.skills.FindEffects<PointsTeleport.Modificator>()) armies[tunnel.sender].walking += tunnel.underground;
        foreach (var slot in battle.currentState.souls.In(battle.currentState.lists.value.souls))
            if (battle.currentState.souls[slot].targetOwner is >= 0 and var owner) armies[owner].walking++;
    }

    private void CountBuildings()
    {
        foreach (var point in battle.gameplay.points)
        {
            var owner = point.owner;
            if (!battle.multiscreen.IsPointInsideScreen(owner, point)) continue;
            ref var army = ref armies[owner.index];
            army.points++;
            if (point.cave != null) continue;
            ref var values = ref point.garrison.values;
            if (values.valueVisualDivider == 1) army.inBuildings += (int)MathF.Floor(values.value);
            else army.parts += values.value / values.valueVisualDivider;
        }
        foreach (var cave in battle.gameplay.caves) armies[cave.values.owner].inBuildings += (int)cave.values.value;
    }

    private void CountGroups()
    {
        foreach (var group in battle.units.groups)
        {
            ref var values = ref group.values;
            ref var army = ref armies[values.owner];
            var areClones = group.HasFlag(UnitGroup.GroupFlags.ContainsClones);
            army.hasRealGroup |= !areClones && values.count > 0;
            if (group.HasFlag(UnitGroup.GroupFlags.ExcludeFromTotalCount)) continue;
            var alive = group.countWithoutDead;
            army.walking += alive;
            if (areClones) army.clones += alive;
        }
    }

    public struct Army
    {
        public int points;
        public int inBuildings;

        /// <summary>The player's share of garrisons that a skill has merged.</summary>
        public float parts;

        /// <summary>Units on their way, including souls that will join the player.</summary>
        public int walking;

        /// <summary>Units from an ambush, and their clones.</summary>
        public int clones;

        /// <summary>Whether any units other than <see cref="clones"/> are on their way. Dead units count until their bodies disappear.</summary>
        public bool hasRealGroup;

        public readonly int total => inBuildings + (int)MathF.Floor(parts) + walking;
    }
}
