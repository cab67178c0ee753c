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
using BroughtMaps = game::VL2.Database.BroughtMaps;

namespace Server;

/// <summary>What is played at a server, and what it costs and brings: as everywhere, but for what its owner has changed of the game.</summary>
/// <param name="records">The records of the game, if no others are given.</param>
/// <param name="content">What the owner has changed. Null if that is nothing.</param>
internal sealed class Rulebook(EconomyData economy, MatchRecords? records, ServerContent? content)
{
    private readonly Lazy<MatchRecords> loaded = new(() => records ?? MatchRecords.LoadFor(content, new BroughtMaps(content).Check));
    private readonly Lazy<string> whole = new(() => ReckonWholeMark(content));
    private readonly ConcurrentDictionary<int, HeroTree> trees = [];

    /// <summary>All prices, chances and rewards.</summary>
    public readonly EconomyData economy = economy;

    /// <summary>What matches are made of: heroes, cards, maps and what can be learned. Read when somebody asks for the first time.</summary>
    public MatchRecords records => loaded.Value;

    /// <summary>Names the rules of matches. Only games with the same mark can play here. It takes a moment to reckon it.</summary>
    public string mark => RulesMark.Of(content);

    /// <summary>Names what the owner has changed. Null if that is nothing.</summary>
    public string? contentMark => content?.mark;

    /// <summary>
    /// Names all that people find here, also what decides no match: prices, rewards, events, texts and pictures. Servers of the same people have the
    /// same one.
    /// </summary>
    public string wholeMark => whole.Value;

    /// <summary>Where people get the version of the game that is played here. Null if the owner doesn't name a page in their texts.</summary>
    public string? gamePage => field ??= content?.FindIn("texts").Select(language => content.Read($"texts/{language}.json")?["Links|GAME"]?.text)
        .FirstOrDefault(page => !string.IsNullOrEmpty(page));

    /// <summary>Refuses whoever plays by other rules: a match is the same for all only by the same ones.</summary>
    public void Check([NotNull] string? theirs)
    {
        if (theirs == null || theirs != mark)
            throw new Refusal(ErrorCode.NEED_CLIENT_UPGRADE, $"This server plays by the rules {mark}", ErrorKey.OtherRules) { details = gamePage };
    }

    /// <summary>What the owner has changed, as games get it.</summary>
    public string? PackContent() => content?.mark == null ? null : Convert.ToBase64String(content.Pack());

    /// <summary>What a hero can learn.</summary>
    public HeroTree GetTree(int hero) => trees.GetOrAdd(hero, _ => new HeroTree(this, hero));

    private static string ReckonWholeMark(ServerContent? content)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var file in Directory.GetFiles(ContentFolder.Of("economy"), "*.json", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            hash.AppendData(File.ReadAllBytes(file));
        hash.AppendData(Encoding.ASCII.GetBytes($"{content?.wholeMark}"));
        return Convert.ToHexStringLower(hash.GetHashAndReset().AsSpan(0, 16));
    }
}
