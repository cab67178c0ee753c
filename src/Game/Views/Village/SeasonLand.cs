using KX;
using KX.Content;
using VL2.Views.Ground;

namespace VL2.Views;

/// <summary>The look of a village's land in a season.</summary>
public sealed class SeasonLand
{
    /// <summary>The default land, used as long as the current season's land isn't known.</summary>
    public static readonly SeasonLand summer = new();

    public const string UsualBuilders = Buildings + "valefolk";

    private const string Buildings = "building/";

    /// <summary>How much brighter things are than the land at night, from 0 to 1.</summary>
    private const float Glimmer = 0.35f;

    public Color sky = Color.Parse("#86c8e6");

    /// <summary>The style of the land. Maps of battles use the same kind of style.</summary>
    public GroundStyle country = new()
    {
        ground = Color.Parse("#97b862"), mark = Color.Parse("#6f9446"), path = Color.Parse("#dfc48f"), pathEdge = Color.Parse("#b3975f"),
        rock = Color.Parse("#a99a8b"),
        tones = [Color.Parse("#a8c76f"), Color.Parse("#86a854"), Color.Parse("#b3cf7a"), Color.Parse("#8fb05a"), Color.Parse("#9fbe63")],
    };

    /// <summary>The colour of the meadow, which only old records of server owners contain. If set, it replaces <see cref="country"/>.</summary>
    public Color? land;

    public PictureId tree = "nature/tree";
    public PictureId pine = "nature/pine";

    /// <summary>The thing that stands on the meadow, such as a haystack or a lantern.</summary>
    public PictureId thing = "nature/haystack";

    /// <summary>The style in which the land is painted.</summary>
    public GroundStyle ground => field ??= land is { } meadow ? Dye(summer.country, meadow) : country;

    public Color lightOnThings => Color.Lerp(ground.light, Color.white, Glimmer);

    /// <summary>
    /// Returns the picture of a thing in this season, the colour of what covers it, such as snow (null for nothing), and the light on it.
    /// </summary>
    /// <param name="builders">The folder with the pictures of a race's buildings in a certain skin.</param>
    internal (PictureId picture, Color? cover, Color light) GetSeasonPicture(VillagePlan.Thing thing, string builders) => thing.picture.name switch
    {
        "nature/tree" => (tree, null, lightOnThings),
        "nature/pine" => (pine, null, lightOnThings),
        "nature/haystack" => (this.thing, null, Color.white), // always bright, because it can be a lantern
        "nature/cow" or "nature/flowers" when ground.frozen => ("nature/snow-bush", null, lightOnThings),
        _ when thing.isHouse => ($"{builders}/{thing.picture.name![Buildings.Length..]}", ground.cover, lightOnThings),
        _ => (thing.picture, ground.cover, lightOnThings),
    };

    private static GroundStyle Dye(GroundStyle style, Color meadow) => new()
    {
        ground = meadow, mark = Color.Lerp(meadow, Color.black, 0.25f), path = style.path, pathEdge = style.pathEdge, rock = style.rock,
        tones = [Color.Lerp(meadow, Color.white, 0.15f), Color.Lerp(meadow, Color.black, 0.1f)],
    };
}
