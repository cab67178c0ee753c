using KX.Content;
using VL2.Database;
using VL2.Views.Ground;

namespace VL2.MapEditor.Terrain;

/// <summary>What can be put on a land to make it livelier.</summary>
public sealed class OrnamentsInfo : DatabaseItem<OrnamentsInfo>
{
    public Ornament[] items = [];

    /// <summary>A thing to choose. It stands wherever somebody puts it.</summary>
    public struct Ornament
    {
        public LocalizationKey title;
        public MapScenery.Thing thing;
    }
}
