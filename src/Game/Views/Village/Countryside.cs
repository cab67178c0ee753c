using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows.Surfaces;

namespace VL2.Views;

/// <summary>
/// The player's own village among hills: it grows with their level, and flies the colour of their hero. Now and then a breeze turns the sails of
/// its mill and takes the clouds along, and some birds pass.
/// </summary>
public sealed class Countryside : Node
{
    /// <summary>The height at which pictures have their usual size.</summary>
    private const float UsualHeight = 720;

    private const string Buildings = "building/", UsualBuilders = "building/valefolk";

    private const float SailsSpeed = 75, CloudsSpeed = 26;

    /// <summary>In each frame. Pictures take their time when they are first shown, and nobody should wait for a village to see the menu.</summary>
    private const int Unfolding = 3;

    private static readonly BackdropSurface day = new(Color.Parse("#86c8e6"), Color.Parse("#85b24c"), 1.3f);

    /// <summary>
    /// What stands where, the farthest first: the part of the width, the hill, how large, and from which level of the player on. On the right menus
    /// leave only the horizon free, so there the houses stand.
    /// </summary>
    private static readonly (PictureId picture, float x, int hill, float scale, int level)[] village =
    [
        ("nature/pine", 0.03f, 0, 0.4f, 1), ("nature/tree", 0.055f, 0, 0.4f, 1), ("building/tower-4", 0.13f, 0, 0.34f, 14),
        ("building/tower-2", 0.53f, 0, 0.36f, 8), ("nature/pine", 0.665f, 0, 0.42f, 1), ("nature/tree", 0.685f, 0, 0.4f, 1),
        ("building/house-4", 0.775f, 0, 0.44f, 12), ("nature/pine", 0.985f, 0, 0.4f, 1),
        ("building/house-2", 0.72f, 0, 0.55f, 2), ("building/forge-2", 0.91f, 0, 0.44f, 6),
        ("building/house-1", 0.81f, 0, 0.6f, 1),
        ("building/house-3", 0.86f, 0, 0.44f, 4), ("building/house-1", 0.765f, 0, 0.5f, 3),
        ("building/tower-3", 0.955f, 0, 0.32f, 7),

        ("nature/tree", 0.02f, 1, 0.6f, 1), ("building/house-2", 0.075f, 1, 0.5f, 5), ("building/house-1", 0.13f, 1, 0.5f, 9),
        ("nature/pine", 0.18f, 1, 0.6f, 1),

        ("nature/haystack", 0.53f, 2, 0.6f, 1), ("building/house-3", 0.645f, 2, 0.7f, 10), ("nature/tree", 0.69f, 2, 0.75f, 1),
    ];

    private BackdropSurface land;
    private readonly Breeze breeze = new();
    private readonly Node mill = new();
    private readonly Cutout sails;
    private readonly Cutout[] clouds, houses;
    private readonly Flock flock;
    private Vector2 arrangedSize;
    private int level = int.MaxValue, unfolded;
    private string builders = "";

    /// <param name="light">The land in another light than that of the day.</param>
    public Countryside(BackdropSurface? light = null)
    {
        land = light ?? day;
        clouds = [.. Enumerable.Range(0, 4).Select(_ => Add(new Cutout("effect/cloud") { pivot = new(0.5f, 0.5f) }))];
        flock = Add(new Flock());
        houses = [.. village.Select(thing => Add(new Cutout(thing.picture) { pivot = new(0.5f, 0.88f) }))];
        Add(mill).Add(new Cutout("nature/windmill", isStill: true) { position = new(-75, -178) });
        sails = mill.Add(new Cutout("nature/windmill-sails") { position = new(-5, -100), pivot = new(0.5f, 0.5f) });
        SetOwner(level, Color.white);
    }

    private float unit => size.y / UsualHeight;

    /// <param name="level">That of the player.</param>
    /// <param name="color">Of roofs and flags.</param>
    /// <param name="builders">A people in a certain look: the folder in which the pictures of its buildings lie.</param>
    public void SetOwner(int level, Color color, string builders = UsualBuilders)
    {
        this.level = level;
        if (builders != this.builders) unfolded = 0;
        this.builders = builders;
        foreach (var (thing, (picture, _, _, _, _)) in houses.Zip(village))
        {
            thing.owner = color;
            if (picture.name!.StartsWith(Buildings)) thing.picture = $"{builders}/{picture.name[Buildings.Length..]}";
        }
        sails.owner = color;
        Populate();
    }

    /// <summary>What grows there follows the year.</summary>
    /// <param name="season">None: it is summer.</param>
    public void SetSeason(SeasonLand? season)
    {
        if (season == null) return;
        land = new(season.sky, season.land, day.steepness);
        foreach (var (thing, (picture, _, _, _, _)) in houses.Zip(village))
            thing.picture = picture.name switch
            {
                "nature/tree" => season.tree,
                "nature/pine" => season.pine,
                "nature/haystack" => season.thing,
                _ => thing.picture,
            };
    }

    private void Populate()
    {
        for (var i = 0; i < houses.Length; i++) houses[i].active = i < unfolded && village[i].level <= level;
    }

    protected override void Update(float elapsed)
    {
        if (size != arrangedSize) Arrange();
        if (unfolded < houses.Length)
        {
            unfolded += Unfolding;
            Populate();
        }
        var wind = breeze.Blow(elapsed);
        if (!breeze.isBlowing) flock.active = false;
        if (wind <= 0) return;
        sails.angle += SailsSpeed * wind;
        foreach (var cloud in clouds) Drift(cloud, CloudsSpeed * cloud.scale.x * wind);
        flock.Fly(size, breeze);
    }

    /// <summary>Whoever leaves on the right comes back on the left.</summary>
    private void Drift(Cutout cloud, float way)
    {
        var beyond = cloud.size.x * cloud.scale.x;
        var x = cloud.position.x + way;
        cloud.position = new(x > size.x + beyond ? -beyond : x, cloud.position.y);
    }

    private void Arrange()
    {
        arrangedSize = size;
        // a low and broad land shows its houses larger than a high one
        var scale = MathF.Max(unit, 0.49f);
        for (var i = 0; i < clouds.Length; i++)
        {
            clouds[i].position = new(size.x * (0.16f + 0.27f * i), size.y * (0.2f + 0.08f * (i * 2 % 3)));
            clouds[i].scale = Vector2.one * (scale * (0.7f + 0.25f * (i % 3)));
        }
        foreach (var (thing, (_, x, hill, size, _)) in houses.Zip(village)) Stand(thing, x, hill, size * scale);
        Stand(mill, 0.6f, 1, scale * 0.9f);
    }

    private void Stand(Node thing, float x, int hill, float scale)
    {
        thing.position = new(size.x * x, land.FindHilltop(size, hill, size.x * x) + 18 * scale);
        thing.scale = Vector2.one * scale;
    }

    protected override void Draw(Painter painter) => painter.Draw(land, new(0, 0, size.x, size.y), Color.white);

    protected override void DrawChildren(Painter painter)
    {
        painter.PushClip(new(0, 0, size.x, size.y));
        base.DrawChildren(painter);
        painter.PopClip();
    }
}
