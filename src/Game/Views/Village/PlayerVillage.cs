using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Views;

/// <summary>
/// The village of a player in a landscape like those of battles. It grows with the player's level, and has the colour of their hero. Now and then a
/// breeze turns the sails of its mill and moves the clouds, and some birds fly past.
/// </summary>
public sealed partial class PlayerVillage : Node
{
    /// <summary>The height of the window for which sizes in the landscape are specified.</summary>
    public const float ReferenceHeight = 720;

    /// <summary>The position of a mill's sails relative to its foot.</summary>
    internal static readonly Vector2 sailsPlace = new(-5, -100);

    private const float SailsSpeed = 75, CloudsSpeed = 26;

    /// <summary>The depth of the sky, behind everything on the land.</summary>
    private const float Sky = 1;

    /// <summary>How much of the haze over the land also covers the things on it.</summary>
    private const float Haziness = 0.4f;

    /// <summary>
    /// How many things are added per frame. Showing a picture for the first time is slow, and the menu shouldn't wait for the village.
    /// </summary>
    private const int Unfolding = 3;

    private static readonly (VillagePlan.Thing thing, float haze)[] village
        = [.. VillagePlan.folds.SelectMany(fold => fold.things.Select(thing => (thing, fold.haze)))];

    private readonly Breeze breeze = new();
    private readonly LandscapeSprite mill, sails;
    private readonly LandscapeSprite[] clouds, things;
    private readonly BirdFlock flock;
    private readonly ThingsBehindPanels thingsBehindPanels;
    private readonly AsyncGround asyncGround = new();
    private SeasonLand land;
    private VillageGround ground;
    private Vector2 arrangedSize;
    private Color color;
    private int level = int.MaxValue;
    private string builders = "";

    /// <summary>
    /// How many things have appeared so far, and how many of them have their current look. When the pictures of the buildings change, a few things
    /// per frame get their new look.
    /// </summary>
    private int unfolded, dressed;

    /// <param name="land">The land until the season is known.</param>
    public PlayerVillage(SeasonLand? land = null)
    {
        sortsByDepth = true;
        this.land = land ?? SeasonLand.summer;
        clouds = [.. Enumerable.Range(0, 4).Select(_ => Add(new LandscapeSprite("effect/cloud") { pivot = new(0.5f, 0.5f), depth = Sky }))];
        flock = Add(new BirdFlock { depth = Sky });
        things = [.. village.Select(part
            => Add(new LandscapeSprite(part.thing.picture)
            {
                pivot = new(0.5f, LandscapeSprite.Foot), haze = part.haze * Haziness, thing = part.thing,
            }))];
        var millThing = new VillagePlan.Thing("nature/windmill", VillagePlan.mill.x, VillagePlan.mill.y);
        mill = Add(new LandscapeSprite(millThing.picture, isStill: true) { pivot = new(0.5f, LandscapeSprite.Foot), thing = millThing });
        sails = mill.Add(new LandscapeSprite("nature/windmill-sails") { position = sailsPlace, pivot = new(0.5f, 0.5f) });
        thingsBehindPanels = new([.. things, mill]);
        ground = new(this.land, level, clearing);
        SetOwner(level, Color.white);
    }

    /// <summary>The part of the width, from 0 to 1, in which houses and trees are left out, for example to make room for a hero.</summary>
    public (float from, float to) clearing { get; init; }

    private float unit => size.y / ReferenceHeight;

    /// <param name="level">The level of the player.</param>
    /// <param name="color">The colour of roofs and flags.</param>
    /// <param name="builders">The folder with the pictures of a race's buildings in a certain skin.</param>
    public void SetOwner(int level, Color color, string builders = SeasonLand.UsualBuilders)
    {
        if (builders != this.builders) dressed = 0;
        (this.level, this.color, this.builders) = (level, color, builders);
        sails.owner = color;
        Dress();
    }

    /// <summary>Changes the land for a season.</summary>
    /// <param name="season">The land of the season; null for no change.</param>
    public void SetSeason(SeasonLand? season)
    {
        if (season == null) return;
        land = season;
        Dress();
    }

    private void Dress()
    {
        ground = new(land, level, clearing);
        var (light, cover) = (land.lightOnThings, land.ground.cover);
        UpdateThingPictures(first: 0);
        mill.cover = cover;
        mill.light = light;
        sails.light = light;
        foreach (var cloud in clouds) cloud.light = light;
        Populate();
    }

    private void UpdateThingPictures(int first)
    {
        for (var i = first; i < dressed; i++)
        {
            things[i].owner = color;
            (things[i].picture, things[i].cover, things[i].light) = land.GetSeasonPicture(village[i].thing, builders);
        }
    }

    private void Populate()
    {
        for (var i = 0; i < things.Length; i++) things[i].active = i < unfolded && village[i].thing.IsPresent(level, clearing);
    }

    protected override void Update(float elapsed)
    {
        if (dressed < things.Length) Unfold();
        var wind = breeze.Advance(elapsed);
        if (!breeze.isBlowing) flock.active = false;
        if (wind <= 0) return;
        sails.angle += SailsSpeed * wind;
        foreach (var cloud in clouds) Drift(cloud, CloudsSpeed * cloud.scale.x * wind);
        flock.Fly(size, breeze);
    }

    private void Unfold()
    {
        var first = dressed;
        dressed = Frame.IsRealTime ? int.Min(first + Unfolding, things.Length) : things.Length; // a single picture has no later frames for the rest
        unfolded = int.Max(unfolded, dressed);
        UpdateThingPictures(first);
        Populate();
    }

    /// <summary>Moves a cloud. When it leaves the screen on the right, it comes back on the left.</summary>
    private void Drift(LandscapeSprite cloud, float way)
    {
        var beyond = cloud.size.x * cloud.scale.x;
        var x = cloud.position.x + way;
        cloud.position = new(x > size.x + beyond ? -beyond : x, cloud.position.y);
    }

    private void Arrange()
    {
        arrangedSize = size;
        for (var i = 0; i < clouds.Length; i++)
        {
            clouds[i].position = new(size.x * (0.16f + 0.27f * i), size.y * (0.16f + 0.035f * (i * 2 % 3)));
            clouds[i].scale = Vector2.one * (unit * (0.55f + 0.2f * (i % 3)));
        }
        foreach (var (landscapeSprite, (thing, _)) in things.Zip(village)) PlaceThing(landscapeSprite, thing.place);
        PlaceThing(mill, VillagePlan.mill, VillagePlan.MillSize);
    }

    private void PlaceThing(LandscapeSprite thing, Vector2 position, float size = 1)
    {
        thing.position = this.size * position;
        thing.depth = -position.y;
        thing.scale = Vector2.one * (VillagePlan.FindScale(position.y) * unit * size);
    }

    protected override void Draw(Painter painter)
    {
        if (size != arrangedSize) Arrange(); // not in Update, because a new page is drawn once before its first update
        asyncGround.Draw(painter, ground, size);
        thingsBehindPanels.Arrange(this, painter.pictures);
    }

    protected override void DrawChildren(Painter painter)
    {
        painter.PushClip(rect);
        base.DrawChildren(painter);
        painter.PopClip();
    }
}
