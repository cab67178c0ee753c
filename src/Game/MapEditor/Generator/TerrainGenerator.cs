using KX;
using KX.Content;
using VL2.MapEditor.Terrain;
using VL2.Views.Ground;

namespace VL2.MapEditor.Generator;

/// <summary>Draws the terrain of a generated map around one main idea, such as a river.</summary>
internal sealed class TerrainGenerator(RandomShapes shapes, Symmetry symmetry, MapScenery land)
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
        var idea = shapes.Choose(ideas);
        idea();
        return idea.Method.Name["Draw".Length..];
    }

    /// <summary>Draws a river that divides the land vertically or slightly diagonally, with two or three crossings.</summary>
    private void DrawRiver()
    {
        var (slope, swing) = (shapes.Between(-0.8f, 0.8f), shapes.Between(-110, 110));
        AddWater([.. Enumerable.Range(-13, 27).Select(i => PlaceAt(i * 50))]);
        var isBroad = shapes.Choose(2) == 0;
        var away = shapes.Between(230, 390);
        AddCrossing(away);
        if (shapes.Choose(2) == 0) AddCrossing(0);

        Vector2 PlaceAt(float y) => new(slope * y + swing * MathF.Sin(y / 170), y);

        void AddCrossing(float y)
        {
            var across = (PlaceAt(y + 20) - PlaceAt(y - 20)).normalized;
            var delta = new Vector2(across.y, -across.x) * (RiverWidth / 2 + 45);
            var crossings = symmetry.Repeat(PlaceAt(y)).Distinct().Select(position => new MapScenery.Shape
            {
                points = [Vector2.Round(position - delta), Vector2.Round(position + delta)], width = isBroad ? FordWidth : BridgeWidth,
            });
            if (isBroad) land.fords = [.. land.fords, .. crossings];
            else land.bridges = [.. land.bridges, .. crossings];
        }
    }

    /// <summary>Draws a lake in the middle. A large lake has an island.</summary>
    private void DrawLake()
    {
        var size = new Vector2(shapes.Between(210, 400), shapes.Between(120, 200));
        AddWater(shapes.Ring(Vector2.zero, size));
        if (size.x < 290) return;
        land.isles = StrokeConverter.Shape(shapes.Ring(Vector2.zero, size * 0.36f), TerrainType.Water, symmetry);
        var picture = shapes.Choose("nature/ruin", "nature/standing-stone", "nature/cairn");
        land.things = [new() { picture = picture, at = new(shapes.Between(-20, 20), 0), scale = 1 }];
    }

    private void DrawPonds()
    {
        var position = isForTwo ? new Vector2(shapes.Between(-480, -200), shapes.Between(120, 330)) : new(shapes.Between(-560, -420), 0);
        AddWater(shapes.Ring(position, new(shapes.Between(150, 230), shapes.Between(85, 130))));
    }

    /// <summary>Draws water that reaches into the map from above and below.</summary>
    private void DrawBays()
    {
        var position = new Vector2(isForTwo ? shapes.Between(-350, 350) : 0, shapes.Between(600, 680));
        AddWater(shapes.Ring(position, new(shapes.Between(260, 420), shapes.Between(230, 330))));
    }

    private void DrawForest()
    {
        AddWood(shapes.Ring(Vector2.zero, new(shapes.Between(200, 380), shapes.Between(80, 150))));
        if (isForTwo) AddWood(shapes.Ring(new(shapes.Between(-420, 420), shapes.Between(430, 520)),
            new(shapes.Between(130, 220), shapes.Between(70, 110))));
    }

    /// <summary>Draws hills in forests. Armies don't go there, so it doesn't matter that cliffs aren't symmetric.</summary>
    private void DrawHills()
    {
        var position = isForTwo ? new Vector2(shapes.Between(-380, -120), shapes.Between(150, 330)) : new(0, shapes.Between(260, 330));
        var size = new Vector2(shapes.Between(120, 200), shapes.Between(60, 90));
        AddWood(shapes.Ring(position, size + new Vector2(60, 75)));
        land.hills = [.. symmetry.Repeat(position).Distinct()
            .Select(hill => new MapScenery.Hill { points = shapes.Ring(hill, size)[..^1], height = 55 })];
    }

    private void AddWater(Vector2[] stroke) => land.water = [.. land.water, .. StrokeConverter.Shape(stroke, TerrainType.Water, symmetry)];

    private void AddWood(Vector2[] stroke) => land.woods = [.. land.woods, .. StrokeConverter.Shape(stroke, TerrainType.Wood, symmetry)];
}
