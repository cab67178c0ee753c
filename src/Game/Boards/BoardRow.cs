using KX.Content;
using VL2.Database;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Boards;

/// <summary>A line of a board.</summary>
public abstract record BoardRow;

/// <summary>Somebody who stands on it.</summary>
/// <param name="place">From 1; 0 for who has none yet.</param>
/// <param name="points">By which the places are given.</param>
public sealed record BoardPerson(int place, long userId, string name, FighterLook look, int points) : BoardRow
{
    public string name { get; } = Neighbours.Translate(userId, name);

    /// <summary>With whom they have fought best, as that hero looks with them. Not every board tells.</summary>
    public SkinHeroInfo? hero { get; init; }

    /// <summary>None without a badge.</summary>
    public int league { get; init; } = -1;

    /// <summary>Something else to know of them, behind their name.</summary>
    public PictureId sign { get; init; }

    /// <summary>What their place brings.</summary>
    public CargoTO[] rewards { get; init; } = [];
}

/// <summary>What the places below it have in common, such as what they bring.</summary>
public sealed record BoardHeading(LocalizationKey title, params object[] parameters) : BoardRow
{
    /// <summary>Whose badge stands before it.</summary>
    public int league { get; init; } = -1;

    /// <summary>So many it takes to stand below it; 0 if that isn't said.</summary>
    public int points { get; init; }

    public CargoTO[] rewards { get; init; } = [];
}
