using VL2.Database;

namespace VL2.Managers;

/// <summary>Where the passive skills of a hero lie in their tree.</summary>
public sealed class HeroPassiveGraph : DataAsset
{
    public Grid grid = new();

    public sealed class Grid
    {
        /// <summary>Row by row.</summary>
        public Item[] items = [];
        public int width;
        public int height;

        public struct Item
        {
            /// <summary>0 in an empty cell.</summary>
            public int tag;
            public int[]? connections;
        }
    }
}
