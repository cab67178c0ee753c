using KX;
using KX.Content;
using VL2.MapEditor.Terrain;
using VL2.Views.Ground;

namespace VL2.MapEditor.Generator;

/// <summary>Draws the terrain of a generated map around one main idea, such as a river.</summary>
internal sealed class TerrainGenerator(RandomShapes hand, Symmetry symmetry, MapScenery land)
{
    private const float RiverWidth = 150, FordWidth = 220, BridgeWidth = 125;

    /// <summary>Plants that don't look like a forest. If a landscape has any of them, its main idea is neither a forest nor hills.</summary>
    private static readonly PictureId[] unlikeTrees = ["nature/corn", "nature/hedge", "nature/cactus", "nature/ice-spire", "nature/snow-rock"];

    private bool isForTwo => symmetry.images.Length == 1;

    /// <returns>The name of the idea.</returns>
    public string Draw()
    {
        Action[] ideas = [DrawLake, DrawPonds, DrawForest];
        if (!symmetry.isRound) ideas = [.. ideas, DrawBays, DrawHills]; // they would differ between three sides: maps are wide, and cliffs face down
        if (isForTwo) ideas = [DrawRiver, .. ideas]; // a river divides the land into only two sides
        if (land.style.trees.Any(unlikeTrees.Contains)) ideas = [.. ideas.Except([DrawForest, DrawHills])];
        var idea = hand.Choose(ideas);
        idea();
        return idea.Method.Name["Draw".Length..];
    }

    /// <summary>Draws a river that divides the land vertically or slightly diagonally, with two or three crossings.</summary>
    private void DrawRiver()
    {
        var (slope, swing) = (hand.Between(-0.8f, 0.8f), hand.Between(-110, 110));
        AddWater([.. Enumerable.Range(-13, 27).Select(i => PlaceAt(i * 50))]);
        var isBroad = hand.Choose(2) == 0;
        var away = hand.Between(230, 390);
        AddCrossing(away);
        if (hand.Choose(2) == 0) AddCrossing(0);

        Vector2 PlaceAt(float y) => new(slope * y + swing * MathF.Sin(y / 170), y);

        void AddCrossing(float y)
        {
            var across = (PlaceAt(y + 20) - PlaceAt(y - 20)).normalized;
            var way = new Vector2(across.y, -across.x) * (RiverWidth / 2 + 45);
            var crossings = symmetry.Repeat(PlaceAt(y)).Distinct().Select(place => new MapScenery.Shape
            {
                points = [Vector2.Round(place - way), Vector2.Round(place + way)], width = isBroad ? FordWidth : BridgeWidth,
            });
            if (isBroad) land.fords = [.. land.fords, .. crossings];
            else land.bridges = [.. land.bridges, .. crossings];
        }
    }

    /// <summary>Draws a lake in the middle. A large lake has an island.</summary>
    private void DrawLake()
    {
        var size = new Vector2(hand.Between(210, 400), hand.Between(120, 200));
        AddWater(hand.Ring(Vector2.zero, size));
        if (size.x < 290) return;
        land.isles = StrokeConverter.Shape(hand.Ring(Vector2.zero, size * 0.36f), TerrainType.Water, symmetry);
        var picture = hand.Choose("nature/ruin", "nature/standing-stone", "nature/cairn");
        land.things = [new() { picture = picture, at = new(hand.Between(-20, 20), 0), scale = 1 }];
    }

    private void DrawPonds()
    {
        var place = isForTwo ? new Vector2(hand.Between(-480, -200), hand.Between(120, 330)) : new(hand.Between(-560, -420), 0);
        AddWater(hand.Ring(place, new(hand.Between(150, 230), hand.Between(85, 130))));
    }

    /// <summary>Draws water that reaches into the map from above and below.</summary>
    private void DrawBays()
    {
        var place = new Vector2(isForTwo ? hand.Between(-350, 350) : 0, hand.Between(600, 680));
        AddWater(hand.Ring(place, new(hand.Between(260, 420), hand.Between(230, 330))));
    }

    private void DrawForest()
    {
        AddWood(hand.Ring(Vector2.zero, new(hand.Between(200, 380), hand.Between(80, 150))));
        if (isForTwo) AddWood(hand.Ring(new(hand.Between(-420, 420), hand.Between(430, 520)), new(hand.Between(130, 220), hand.Between(70, 110))));
    }

    /// <summary>Draws hills in forests. Armies don't go there, so it doesn't matter that cliffs aren't symmetric.</summary>
    private void DrawHills()
    {
        var place = isForTwo ? new Vector2(hand.Between(-380, -120), hand.Between(150, 330)) : new(0, hand.Between(260, 330));
        var size = new Vector2(hand.Between(120, 200), hand.Between(60, 90));
        AddWood(hand.Ring(place, size + new Vector2(60, 75)));
        land.hills = [.. symmetry.Repeat(place).Distinct().Select(hill => new MapScenery.Hill { points = hand.Ring(hill, size)[..^1], height = 55 })];
    }

    private void AddWater(Vector2[] stroke) => land.water = [.. land.water, .. StrokeConverter.Shape(stroke, TerrainType.Water, symmetry)];

    private void AddWood(Vector2[] stroke) => land.woods = [.. land.woods, .. StrokeConverter.Shape(stroke, TerrainType.Wood, symmetry)];
}
