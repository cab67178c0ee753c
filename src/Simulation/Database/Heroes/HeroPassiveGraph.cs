namespace VL2.Database;

/// <summary>The tree of one hero: which skills it has, where they stand on a grid, and what each leads to.</summary>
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

            /// <summary>The tags of those that it leads to. A skill opens when all that lead to it have been learned.</summary>
            public int[]? connections;

            public readonly bool IsEmpty() => tag == 0;
        }
    }
}
