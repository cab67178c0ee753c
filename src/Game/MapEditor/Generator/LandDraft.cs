using KX;
using VL2.MapEditor.Terrain;
using VL2.Views.Ground;

namespace VL2.MapEditor.Generator;

/// <summary>Draws what lies between the buildings, as somebody with one idea for a land would.</summary>
internal sealed class LandDraft(Random chance, Sides sides, MapScenery land)
{
    private const float RiverWidth = 150, FordWidth = 220, BridgeWidth = 125;

    private bool isForTwo => sides.images.Length == 1;

    /// <returns>The name of the idea.</returns>
    public string Draw()
    {
        Action[] ideas = isForTwo ? [DrawRiver, DrawLake, DrawPonds, DrawBays, DrawForest, DrawHills] : [DrawLake, DrawPonds, DrawBays, DrawForest, DrawHills];
        var idea = ideas[chance.Next(ideas.Length)];
        idea();
        return idea.Method.Name["Draw".Length..];
    }

    /// <summary>It parts the land, from above to below or a little aslant, and there are two or three ways across.</summary>
    private void DrawRiver()
    {
        var (slope, swing) = (Between(-0.8f, 0.8f), Between(-110, 110));
        AddWater([.. Enumerable.Range(-13, 27).Select(i => PlaceAt(i * 50))]);
        var isBroad = chance.Next(2) == 0;
        var away = Between(230, 390);
        AddCrossing(away);
        if (chance.Next(2) == 0) AddCrossing(0);

        Vector2 PlaceAt(float y) => new(slope * y + swing * MathF.Sin(y / 170), y);

        void AddCrossing(float y)
        {
            var across = (PlaceAt(y + 20) - PlaceAt(y - 20)).normalized;
            var way = new Vector2(across.y, -across.x) * (RiverWidth / 2 + 45);
            var crossings = sides.Repeat(PlaceAt(y)).Distinct().Select(place => new MapScenery.Shape
            {
                points = [Round(place - way), Round(place + way)], width = isBroad ? FordWidth : BridgeWidth,
            });
            if (isBroad) land.fords = [.. land.fords, .. crossings];
            else land.bridges = [.. land.bridges, .. crossings];
        }
    }

    /// <summary>In the middle, and a large one has an isle.</summary>
    private void DrawLake()
    {
        var size = new Vector2(Between(210, 400), Between(120, 200));
        AddWater(Ring(Vector2.zero, size));
        if (size.x > 290) land.isles = LandStroke.Shape(Ring(new(Between(-30, 30), 0), size * 0.36f), LandKind.Water, sides);
    }

    private void DrawPonds() => AddWater(Ring(isForTwo ? new(Between(-480, -200), Between(120, 330)) : new(Between(-560, -420), 0),
        new(Between(150, 230), Between(85, 130))));

    /// <summary>Water reaches into the land from above and below.</summary>
    private void DrawBays() => AddWater(Ring(new(isForTwo ? Between(-350, 350) : 0, Between(600, 680)), new(Between(260, 420), Between(230, 330))));

    private void DrawForest()
    {
        AddWood(Ring(Vector2.zero, new(Between(200, 380), Between(80, 150))));
        if (isForTwo) AddWood(Ring(new(Between(-420, 420), Between(430, 520)), new(Between(130, 220), Between(70, 110))));
    }

    /// <summary>Rocks that rise out of a wood. Nobody goes there, so it doesn't matter that each has its cliff below.</summary>
    private void DrawHills()
    {
        var places = isForTwo ? new Vector2(Between(-380, -120), Between(150, 330)) : new(0, Between(260, 330));
        var size = new Vector2(Between(120, 200), Between(60, 90));
        AddWood(Ring(places, size + new Vector2(60, 75)));
        land.hills = [.. sides.Repeat(places).Distinct().Select(place => new MapScenery.Hill { points = Ring(place, size)[..^1], height = 55 })];
    }

    private void AddWater(Vector2[] stroke) => land.water = [.. land.water, .. LandStroke.Shape(stroke, LandKind.Water, sides)];

    private void AddWood(Vector2[] stroke) => land.woods = [.. land.woods, .. LandStroke.Shape(stroke, LandKind.Wood, sides)];

    /// <summary>Round, but not quite.</summary>
    private Vector2[] Ring(Vector2 middle, Vector2 size)
    {
        var (first, second) = (Between(0, 6.3f), Between(0, 6.3f));
        return [.. Enumerable.Range(0, 17).Select(i =>
        {
            var angle = i * MathF.PI / 8;
            var reach = 1 + 0.13f * MathF.Sin(2 * angle + first) + 0.07f * MathF.Sin(3 * angle + second);
            return Round(middle + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * size * reach);
        })];
    }

    private float Between(float least, float most) => least + (most - least) * chance.NextSingle();

    private static Vector2 Round(Vector2 place) => new(MathF.Round(place.x), MathF.Round(place.y));
}
