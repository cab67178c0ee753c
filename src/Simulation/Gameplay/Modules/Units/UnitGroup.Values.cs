using KX;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules.Units;

public sealed partial class UnitGroup
{
    public struct Values
    {
        public GroupFlags groupFlags;
        public int uniqueId;
        public int route;
        public int owner;

        /// <summary>The index of the player who gave the order in the owner's place, or -1.</summary>
        public int sender;

        /// <summary>If not -1, units only keep leaving as long as this player owns the building.</summary>
        public int fromPointInitialOwner;
        public StateList units;

        /// <summary>The total number of units to be sent.</summary>
        public int needCount;
        public int spawnedCount;

        /// <summary>The number of units on their way, including dead ones.</summary>
        public int count;
        public int deadCount;

        /// <summary>The distance covered by the last row.</summary>
        public float lastRowDistance;
        public float rowsOffset;

        /// <summary>The maximum number of lanes that a row uses.</summary>
        public int splinesCount;

        /// <summary>The distance from <see cref="UnitGroup.fromPoint"/> at which new units appear on the route.</summary>
        public float initPosition;
        public float stunDuration;
        public float groupSpeedCoefficient;
        public float groupAttackCoefficient;

        /// <summary>The index of <see cref="UnitGroup.shape"/>, or 0.</summary>
        public int shape;

        // For how many more seconds units slow down where one of their group has died, and that position.
        public float lastOnFireTimer;
        public Vector2 lastFirePosition;
    }

    [Flags]
    public enum GroupFlags
    {
        None = 0,

        /// <summary>The group moves from the start of its route to the end.</summary>
        Direction = 1 << 0,

        /// <summary>Later orders for the same route can extend the group.</summary>
        IsExpandable = 1 << 1,

        /// <summary>No more units leave the building.</summary>
        Closed = 1 << 2,

        /// <summary>Units keep leaving when the building is captured.</summary>
        IgnoreOwner = 1 << 3,

        /// <summary>An illusion: it takes no units from its building, and does nothing on arrival.</summary>
        IsFake = 1 << 4,

        /// <summary>No unit has arrived yet.</summary>
        FirstInside = 1 << 5,

        /// <summary>Undead, such as those from a graveyard.</summary>
        IsSkeleton = 1 << 6,

        /// <summary>The units were created on the route, not sent from a building.</summary>
        IsMinion = 1 << 7,

        IsSentByEnemySkill = 1 << 8,
        ExcludeFromTotalCount = 1 << 9,
        IgnoreBattleCoefficients = 1 << 10,
        GiveMorale = 1 << 11,

        /// <summary>The group attacks even its allies, and skills can't target its units.</summary>
        AttacksEveryone = 1 << 12,

        /// <summary>Units from an ambush, and their clones. They don't count towards the limit of the army.</summary>
        ContainsClones = 1 << 13,
        IgnoredByTowers = 1 << 14,

        /// <summary>Skills can't target its units.</summary>
        IgnoredBySkills = 1 << 15,
    }
}
