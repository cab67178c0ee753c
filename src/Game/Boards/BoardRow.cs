using KX.Content;
using VL2.Database;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Boards;

/// <summary>A line of a board.</summary>
public abstract record BoardRow;

/// <summary>Somebody who stands on a board.</summary>
/// <param name="place">Their place, from 1; 0 if they have none yet.</param>
/// <param name="points">The points by which the places are given.</param>
public sealed record BoardPerson(int place, long userId, string name, FighterLook look, int points) : BoardRow
{
    public string name { get; } = Neighbours.Translate(userId, name);

    /// <summary>The hero with whom they have fought best, in the look that they wear. Not every board tells it.</summary>
    public SkinHeroInfo? hero { get; init; }

    /// <summary>The league whose badge they have; below 0 without one.</summary>
    public int league { get; init; } = -1;

    /// <summary>How many places they have gained since the player has looked last. Only the player's own line tells it.</summary>
    public int gained { get; init; }

    /// <summary>How far they have come in a race, from 0 to 1; none on boards that aren't one.</summary>
    public float? way { get; init; }

    /// <summary>A sign behind their name, for something else to know of them.</summary>
    public PictureId sign { get; init; }

    /// <summary>What their place brings.</summary>
    public CargoTO[] rewards { get; init; } = [];
}

/// <summary>Says what the places below it have in common, such as what they bring.</summary>
public sealed record BoardHeading(LocalizationKey title, params object[] parameters) : BoardRow
{
    /// <summary>The league whose badge stands before it; below 0 without one.</summary>
    public int league { get; init; } = -1;

    /// <summary>How many points it takes to stand below it; 0 if that isn't said.</summary>
    public int points { get; init; }

    public CargoTO[] rewards { get; init; } = [];
}
