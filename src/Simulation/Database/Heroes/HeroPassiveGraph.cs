namespace VL2.Database;

/// <summary>The skill tree of one hero: which skills it has, where they are on a grid, and what each leads to.</summary>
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
            /// <summary>The <see cref="HeroPassiveInfo"/> by its clientId; 0 in an empty cell.</summary>
            public int tag;

            /// <summary>The tags of the skills that it leads to. A skill opens when all that lead to it have been learned.</summary>
            public int[]? connections;

            public readonly bool IsEmpty() => tag == 0;
        }
    }
}

/// <summary>A skill of a hero's own tree. It works in every match that the hero leads against others.</summary>
public sealed class HeroPassiveInfo : DatabaseServerItemInfo<HeroPassiveInfo>
{
    /// <summary>The levels, beginning with the first one that can be learned.</summary>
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
