extern alias game;
using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;
using System.Text;
using KX.Content;
using KX.Engine;
using Server.Economy;
using Server.People;
using VL2.Database;
using VL2.ServerApi;
using UploadedMapCheck = game::VL2.Database.UploadedMapCheck;

namespace Server;

/// <summary>The rules of a server, with all prices and rewards: those of the game, with the changes of the server's owner.</summary>
/// <param name="records">
/// The records that matches use. If null, they are loaded from the game and the owner's changes when they are first needed.
/// </param>
/// <param name="content">The owner's changes. Null if there are none.</param>
internal sealed class Rulebook(EconomyData economy, MatchRecords? records, ServerContent? content)
{
    private readonly Lazy<MatchRecords> loaded = new(() => records ?? MatchRecords.LoadFor(content, new UploadedMapCheck(content).Check));
    private readonly Lazy<string> whole = new(() => CalculateFullHash(content));
    private readonly ConcurrentDictionary<int, HeroTree> trees = [];

    /// <summary>All prices, chances and rewards.</summary>
    public readonly EconomyData economy = economy;

    /// <summary>The records that matches use, such as heroes, cards, maps and skills.</summary>
    public MatchRecords records => loaded.Value;

    /// <summary>The hash of the rules of matches. Only clients with the same hash can play here. The first call takes a moment.</summary>
    public string mark => RulesHash.Of(content);

    /// <summary>The hash of the owner's changes that clients need. Null if there are none.</summary>
    public string? contentHash => content?.mark;

    /// <summary>
    /// The hash of the game's economy files and of all changes by the owner. It should be equal on all servers that share their players.
    /// </summary>
    public string fullHash => whole.Value;

    /// <summary>The page where players get this version of the game. Null if the owner's texts don't contain one.</summary>
    public string? gamePage => field ??= content?.FindIn("texts").Select(language => content.Read($"texts/{language}.json")?["Links|GAME"]?.text)
        .FirstOrDefault(page => !string.IsNullOrEmpty(page));

    /// <summary>Refuses clients with other rules, since a match only runs in the same way for all players if they have the same rules.</summary>
    public void Check([NotNull] string? theirs)
    {
        if (theirs == null || theirs != mark)
            throw new RefusedException(ErrorCode.NEED_CLIENT_UPGRADE, $"This server uses other game rules: {mark}", ErrorKey.OtherRules)
            {
                details = gamePage,
            };
    }

    /// <summary>The owner's changes that clients need, as a zip archive in Base64; null if there are none.</summary>
    public string? PackContent() => content?.mark == null ? null : Convert.ToBase64String(content.Pack());

    public HeroTree GetTree(int hero) => trees.GetOrAdd(hero, _ => new HeroTree(this, hero));

    private static string CalculateFullHash(ServerContent? content)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var file in Directory.GetFiles(ContentFolder.Of("economy"), "*.json", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            hash.AppendData(File.ReadAllBytes(file));
        hash.AppendData(Encoding.ASCII.GetBytes($"{content?.fullHash}"));
        return Convert.ToHexStringLower(hash.GetHashAndReset().AsSpan(0, 16));
    }
}
