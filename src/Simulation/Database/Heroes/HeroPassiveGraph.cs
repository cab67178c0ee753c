namespace VL2.Database;

/// <summary>The skill tree of one hero: which skills it has, where they are on a grid, and which skills each of them unlocks.</summary>
public sealed class HeroPassiveGraph : DataAsset
{
    public Grid grid = new();

    public sealed class Grid
    {
        /// <summary>Row by row.</summary>
        public Item[] items = [];
        public int width = 5;
        public int height = 4;

        public struct Item
        {
            /// <summary>The <c>clientId</c> of a <see cref="HeroPassiveInfo"/>; 0 in an empty cell.</summary>
            public int tag;

            /// <summary>
            /// The tags of the skills that this one helps to unlock. A skill is unlocked when all skills that lead to it have been learned.
            /// </summary>
            public int[]? connections;

            public readonly bool IsEmpty() => tag == 0;
        }
    }
}

/// <summary>A skill of a hero's own tree. It has no effect in the campaign.</summary>
public sealed class HeroPassiveInfo : DatabaseServerItemInfo<HeroPassiveInfo>
{
    /// <summary>The rules of each level, starting with level 1.</summary>
    public LevelInfo[] levels = [];
    public PassiveSkillStrength strength;

    public int maxLevel => levels.Length;

    /// <summary>The rules of a level: none if the skill hasn't been learned, and the last ones for levels beyond the last.</summary>
    public CustomRule[] GetLevel(int level) => level < 1 || levels.Length == 0 ? [] : levels[int.Min(level, maxLevel) - 1].rules;

    public sealed class LevelInfo
    {
        public CustomRule[] rules = [];
    }
}
