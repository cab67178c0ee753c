using KX.Content;
using VL2.Database;
using VL2.Views.Ground;

namespace VL2.MapEditor.Terrain;

/// <summary>The record with all decorations in the map editor's palette.</summary>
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
