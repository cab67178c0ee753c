using System.Collections.Frozen;
using System.Text.Json;
using System.Text.Json.Serialization;
using KX.Content.Data;
using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// Things of one kind that players can get. To add a kind, derive a class in <c>Kinds</c>: it is found by reflection. The economy refers to it by the
/// name of the class, such as <c>"souls": 3</c>, and players see the texts of its record in <c>content/data/resources</c>.
/// </summary>
[ShortForm(nameof(count))]
public abstract class Belonging
{
    /// <summary>All kinds, by their names.</summary>
    public static readonly FrozenDictionary<string, Type> kinds = typeof(Belonging).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(Belonging))).ToFrozenDictionary(GetName);

    public int count = 1;

    /// <summary>A text about just this reward, which players see instead of the usual one for its kind.</summary>
    public string? text;

    /// <summary>The maximum in one reward. Giving it mustn't take the server long, and sums mustn't overflow.</summary>
    internal virtual int most => 1_000_000;

    [JsonIgnore] public string name => GetName(GetType());

    /// <summary>How it is shown on roads and in shops, before a player has it.</summary>
    /// <param name="hero">The hero on whose road it is; 0 for everywhere else.</param>
    public abstract CargoTO Show(int hero = 0);

    /// <summary>How it is shown to this player, for whom it can be something else than for others.</summary>
    internal virtual CargoTO Show(Turn turn, int hero) => Show(hero);

    /// <summary>How many of these things the player can still use. The rest becomes gold.</summary>
    /// <param name="hero">The hero on whose road it is, if any.</param>
    internal virtual int CountUseful(Turn turn, OwnedHero? hero) => count;

    /// <summary>The gold for a player who can't use any of it.</summary>
    internal virtual Gold GetGold(Turn turn) => new() { count = turn.economy.worth.GetGold(this) };

    /// <summary>Whether the player can still use all of it. Nobody is asked to pay for something that becomes gold.</summary>
    internal bool HasUse(Turn turn, OwnedHero? hero) => CountUseful(turn, hero) >= count;

    /// <summary>Puts it into the player's document, and into the answer.</summary>
    /// <param name="hero">The hero on whose road it was, if any.</param>
    internal abstract void Give(Loot loot, OwnedHero? hero);

    private static string GetName(Type kind) => JsonNamingPolicy.CamelCase.ConvertName(kind.Name);
}
