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

        /// <summary>Who gave the order, or -1.</summary>
        public int sender;

        /// <summary>The group goes on as long as this player holds the building it leaves; -1 for anyone.</summary>
        public int fromPointInitialOwner;
        public StateList units;

        /// <summary>How many units are to leave in all.</summary>
        public int needCount;
        public int spawnedCount;

        /// <summary>How many units are on their way, with the fallen.</summary>
        public int count;
        public int deadCount;

        /// <summary>How far the last row has come since it left.</summary>
        public float lastRowDistance;
        public float rowsOffset;

        /// <summary>The most lanes that a row uses.</summary>
        public int splinesCount;

        /// <summary>How far along the way new units start.</summary>
        public float initPosition;
        public float stunDuration;
        public float groupSpeedCoefficient;
        public float groupAttackCoefficient;

        /// <summary>The number of <see cref="UnitGroup.shape"/>, or 0.</summary>
        public int shape;

        // Where a comrade fell not long ago.
        public float lastOnFireTimer;
        public Vector2 lastFirePosition;
    }

    [Flags]
    public enum GroupFlags
    {
        None = 0,

        /// <summary>The group walks its route from the beginning to the end.</summary>
        Direction = 1 << 0,

        /// <summary>Later orders for the same way may join it.</summary>
        IsExpandable = 1 << 1,

        /// <summary>No more units will leave.</summary>
        Closed = 1 << 2,

        /// <summary>Units go on leaving when the building changes hands.</summary>
        IgnoreOwner = 1 << 3,

        /// <summary>An illusion: it takes no units from its building and does nothing when it arrives.</summary>
        IsFake = 1 << 4,

        /// <summary>Nobody has arrived yet.</summary>
        FirstInside = 1 << 5,

        /// <summary>The dead of a graveyard.</summary>
        IsSkeleton = 1 << 6,

        /// <summary>The units come from nowhere, and not out of a building.</summary>
        IsMinion = 1 << 7,

        IsSentByEnemySkill = 1 << 8,
        ExcludeFromTotalCount = 1 << 9,
        IgnoreBattleCoefficients = 1 << 10,
        GiveMorale = 1 << 11,

        /// <summary>The group attacks even its allies, and no skill can choose its units.</summary>
        IsIllegible = 1 << 12,

        /// <summary>Doubles, or soldiers who have lain in wait: as long as their player has others, these take nobody's place.</summary>
        ContainsClones = 1 << 13,
        IgnoredByTowers = 1 << 14,

        /// <summary>No skill can choose its units.</summary>
        IgnoredBySkills = 1 << 15,
    }
}
