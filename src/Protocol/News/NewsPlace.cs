using System.Globalization;

namespace VL2.ServerApi;

/// <summary>
/// The place in the game to which news lead, such as "season", or "hero/3" with a number. It is sent as <see
/// cref="NewsResponseItemTO.customAction"/>.
/// </summary>
/// <param name="number">Of the event, hero or article.</param>
public sealed record NewsPlace(NewsPlace.Kind kind, int number = 0)
{
    /// <summary>
    /// The first ones are features that open later, with the same names as in <see cref="FeatureId"/>. The last ones need a number.
    /// </summary>
    public enum Kind { Quests, Season, Shop, Events, HeroLeagues, Gear, Forge, Knowledge, Trophies, Profile, Event, Hero, Article }

    /// <summary>All places, for the authors of news.</summary>
    public static string all => string.Join(", ", Enum.GetNames<Kind>().Select(name => char.ToLowerInvariant(name[0]) + name[1..]));

    /// <summary>Null if there is no such place in this version of the game.</summary>
    public static NewsPlace? Read(string? text)
    {
        var (name, number) = text?.Split('/') switch
        {
            [var only] => (only, 0),
            [var first, var second] when int.TryParse(second, NumberStyles.None, CultureInfo.InvariantCulture, out var read) && read > 0
                => (first, read),
            _ => ("", 0),
        };
        if (!Enum.GetNames<Kind>().Contains(name, StringComparer.OrdinalIgnoreCase)) return null;
        var kind = Enum.Parse<Kind>(name, ignoreCase: true);
        return kind >= Kind.Event == number > 0 ? new(kind, number) : null;
    }
}
