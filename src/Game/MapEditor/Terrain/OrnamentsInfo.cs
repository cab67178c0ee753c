using KX.Content;
using VL2.Database;
using VL2.Views.Ground;

namespace VL2.MapEditor.Terrain;

/// <summary>The record of all decorations for the map editor.</summary>
public sealed class OrnamentsInfo : DatabaseItem<OrnamentsInfo>
{
    public Ornament[] items = [];

    /// <summary>A decoration that players can choose.</summary>
    public struct Ornament
    {
        public LocalizationKey title;
        public MapScenery.Thing thing;
    }
}
