using KX;
using KX.Content;
using VL2.Views.Ground;

namespace VL2.Views;

/// <summary>How a village's land looks at some time of the year.</summary>
public sealed class SeasonLand
{
    /// <summary>As long as nobody knows the time of the year, and no records are read.</summary>
    public static readonly SeasonLand summer = new();

    /// <summary>So much brighter than the land things are at night.</summary>
    private const float Glimmer = 0.35f;

    public Color sky = Color.Parse("#86c8e6");

    /// <summary>One of the countries in which battles are fought.</summary>
    public GroundStyle country = new()
    {
        ground = Color.Parse("#97b862"), mark = Color.Parse("#6f9446"), path = Color.Parse("#dfc48f"), pathEdge = Color.Parse("#b3975f"),
        rock = Color.Parse("#a99a8b"),
        tones = [Color.Parse("#a8c76f"), Color.Parse("#86a854"), Color.Parse("#b3cf7a"), Color.Parse("#8fb05a"), Color.Parse("#9fbe63")],
    };

    public PictureId tree = "nature/tree";
    public PictureId pine = "nature/pine";

    /// <summary>Lies about on the meadow.</summary>
    public PictureId thing = "nature/haystack";

    public Color lightOnThings => Color.Lerp(country.light, Color.white, Glimmer);
}
