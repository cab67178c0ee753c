using System.Globalization;

namespace VL2.ServerApi;

/// <summary>
/// The place in the game to which a piece of news leads, such as "season", or "hero/3" with a number. It is sent as
/// <see cref="NewsResponseItemTO.customAction"/>.
/// </summary>
/// <param name="number">The id of the event, hero or article; 0 for all other places.</param>
public sealed record NewsTarget(NewsTarget.NewsTargetKind kind, int number = 0)
{
    /// <summary>
    /// The kinds from Quests to Forge are features that players have to unlock, with the same names as in <see cref="FeatureId"/>. The kinds from
    /// Event on need a number.
    /// </summary>
    public enum NewsTargetKind { Quests, Season, Shop, Events, HeroLeagues, Gear, Forge, Knowledge, Trophies, Profile, Event, Hero, Article }

    /// <summary>The names of all kinds of places, for the authors of news.</summary>
    public static string all => string.Join(", ", Enum.GetNames<NewsTargetKind>().Select(name => char.ToLowerInvariant(name[0]) + name[1..]));

    /// <summary>Null if the text names no place that this version of the game knows.</summary>
    public static NewsTarget? Read(string? text)
    {
        var (name, number) = text?.Split('/') switch
        {
            [var only] => (only, 0),
            [var first, var second] when int.TryParse(second, NumberStyles.None, CultureInfo.InvariantCulture, out var read) && read > 0
                => (first, read),
            _ => ("", 0),
        };
        if (!Enum.GetNames<NewsTargetKind>().Contains(name, StringComparer.OrdinalIgnoreCase)) return null;
        var kind = Enum.Parse<NewsTargetKind>(name, ignoreCase: true);
        return kind >= NewsTargetKind.Event == number > 0 ? new(kind, number) : null;
    }
}
