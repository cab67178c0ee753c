using KX;
using VL2.Views.Ground;

namespace VL2.MapEditor.Generator;

/// <summary>What makes a land pretty and is in nobody's way.</summary>
internal sealed class Ornaments(Random chance, MapScenery land)
{
    public void Add()
    {
        if (land.isles.Length > 0) Put(["nature/ruin", "nature/standing-stone", "nature/cairn"], Vector2.zero);
    }

    private void Put(string[] pictures, Vector2 place)
        => land.things = [.. land.things, new() { picture = pictures[chance.Next(pictures.Length)], at = place, scale = 1 }];
}
