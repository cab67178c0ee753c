using KX;

namespace VL2.Gameplay.HUD;

/// <summary>The areas of landmarks, walls, and creatures that stay in one place. The areas are in map coordinates, with the y axis upwards.</summary>
internal sealed class LandmarkAreas
{
    private static readonly Rect toad = new(-110, -30, 220, 180), wall = new(-35, -20, 70, 90);

    /// <summary>The giant with his goose, and the space for his speech bubble on either side of his head.</summary>
    private static readonly Rect giant = new(-330, -60, 660, 600), speech = new(-600, 320, 1200, 160);

    public LandmarkAreas(GameplayComponent gameplay)
    {
        var environment = gameplay.battle.environment;
        List<Rect> found = [];
        if (environment.toad is { } inPond) found.Add(ToWorld(toad, inPond.config.position));
        if (environment.gorvak is { config: var one })
            found.AddRange([ToWorld(giant, one.position, one.size), ToWorld(speech, one.position, one.size)]);
        creatures = [.. found];
        places = [.. gameplay.camera.ground.FindLandmarks(gameplay.pictures), .. creatures,
            .. gameplay.battle.walls.objects.SelectMany(one => one.pieces).Select(position => ToWorld(wall, position))];
    }

    public Rect[] places { get; }

    public Rect[] creatures { get; }

    private static Rect ToWorld(Rect shape, Vector2 position, float size = 1)
        => new(position.x + shape.x * size, position.y + shape.y * size, shape.width * size, shape.height * size);
}
