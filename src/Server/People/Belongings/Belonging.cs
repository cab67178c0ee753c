using System.Collections.Frozen;
using System.Text.Json;
using System.Text.Json.Serialization;
using KX.Content.Data;
using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// Some of one kind of things that people get. To add a kind, derive a class in <c>Kinds</c>: it is found by itself. The economy names it as the
/// class is called, such as <c>"souls": 3</c>, and players see what its record in <c>content/data/resources</c> says.
/// </summary>
[ShortForm(nameof(count))]
public abstract class Belonging
{
    /// <summary>All kinds, by their names.</summary>
    public static readonly FrozenDictionary<string, Type> kinds = typeof(Belonging).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(Belonging))).ToFrozenDictionary(GetName);

    public int count = 1;

    /// <summary>What players read about just this reward, in place of what such things are good for.</summary>
    public string? text;

    /// <summary>How many a reward brings at most. Whoever takes it mustn't keep the server busy, or have more than there is a number for.</summary>
    internal virtual int most => 1_000_000;

    [JsonIgnore] public string name => GetName(GetType());

    /// <summary>How it stands on roads and in shops, before somebody has it.</summary>
    /// <param name="hero">On whose road it lies; 0 for everywhere else.</param>
    public abstract CargoTO Show(int hero = 0);

    /// <summary>How it is shown to a person for whom it can be something else than for others.</summary>
    internal virtual CargoTO Show(Turn turn, int hero) => Show(hero);

    /// <summary>How many of these things somebody can still use. The rest becomes gold.</summary>
    /// <param name="hero">Whose road brings it, if it is one.</param>
    internal virtual int CountUseful(Turn turn, OwnedHero? hero) => count;

    /// <summary>The gold that somebody gets who has no use for any of it.</summary>
    internal virtual Gold GetGold(Turn turn) => new() { count = turn.economy.worth.GetGold(this) };

    /// <summary>Whether all of it is still of use. Nobody is asked to pay for what becomes gold.</summary>
    internal bool HasUse(Turn turn, OwnedHero? hero) => CountUseful(turn, hero) >= count;

    /// <summary>Puts it into the document of a person, and tells them what it was.</summary>
    /// <param name="hero">Whose road has brought it, if it was one.</param>
    internal abstract void Give(Loot loot, OwnedHero? hero);

    private static string GetName(Type kind) => JsonNamingPolicy.CamelCase.ConvertName(kind.Name);
}
