using System.Globalization;
using System.Text.RegularExpressions;
using Server.People;
using Server.Store;
using VL2.ServerApi;

namespace Server.Accounts;

/// <summary>
/// The words by which whoever runs this server lets people back in who have forgotten their password. Each stands behind a name, as in "Ann blue-goose".
/// The server adds by which name they enter, since they may be called otherwise by now. The person's document remembers each word that was meant for
/// them, so none holds twice or longer, whichever of several servers reads its file first.
/// </summary>
/// <inheritdoc/>
public sealed partial class GivenWords(string? file = null) : OwnersList(file)
{
    /// <summary>The words that stand in the file, as hashes, and whom each is for.</summary>
    private volatile HashSet<(long person, string hash)> words = [];

    /// <summary>Whether somebody can come in by a word now.</summary>
    internal bool Opens(Person person, string? word) => word != null && Find(person, word) != null;

    /// <exception cref="Refusal">Somebody else was quicker.</exception>
    internal void Use(Person person, string word) => (Find(person, word) ?? throw Wrong()).end = 0;

    /// <summary>What somebody hears whose word opens nothing. It is the same where there is no word at all.</summary>
    internal static Refusal Wrong() => new(ErrorCode.WRONG_AUTH, "This word opens nothing", ErrorKey.WrongWord);

    private protected override string Sign(string line, Everybody all)
    {
        var signed = Signed().Match(line);
        if (Written().Match(signed.Success ? signed.Groups["written"].Value : line) is not { Success: true } written) return line;
        var (name, word) = (written.Groups["name"].Value, written.Groups["word"].Value);
        var id = signed.Success ? ReadNumber(signed) : all.Find(Key.OfName(name)).GetBlocking() ?? all.Find(Key.OfAccount(name)).GetBlocking();
        if (id == null || word.Length < Constants.ShortestPassword) return line;
        if (all.Read(id.Value).GetBlocking() is not { password: not null } person) return line;
        var given = person.words.Find(known => known.hash == HashOf(word)) ?? Give(person.id, HashOf(word), all);
        var end = given.end == 0 ? "used" : $"until {DateTimeOffset.FromUnixTimeMilliseconds(given.end).LocalDateTime:yyyy-MM-dd}";
        return $"{name} {word} #{person.id} enters as {Describe(Key.GetAccount(person.keys.Find(Key.IsAccount)!))}, {end}";
    }

    private protected override string? Explain(string line) => Signed().IsMatch(line) ? null
        : $"\"{line}\" lets nobody in: that takes the name of somebody with a password, and a word of {Constants.ShortestPassword} letters or more";

    private protected override void Take(string[] lines)
        => words = [.. from line in lines
                       let signed = Signed().Match(line)
                       where signed.Success
                       select (ReadNumber(signed), HashOf(Written().Match(signed.Groups["written"].Value).Groups["word"].Value))];

    private GivenWord? Find(Person person, string word)
    {
        var hash = HashOf(word);
        return words.Contains((person.id, hash)) ? person.words.Find(known => known.hash == hash && known.end > person.clock.now) : null;
    }

    private static GivenWord Give(long id, string hash, Everybody all)
    {
        GivenWord? given = null;
        all.Change(id, null, person =>
        {
            given = person.words.Find(known => known.hash == hash); // another server can have read the same line meanwhile
            if (given == null) person.words.Add(given = new() { hash = hash, end = person.clock.now + GivenWord.Lifetime });
            return Task.FromResult("");
        }).GetAwaiter().GetResult();
        return given!;
    }

    /// <summary>The hash of a word. People are told it, and write it as they like.</summary>
    private static string HashOf(string word) => SecretHash.Of(word.Trim().ToLowerInvariant());

    /// <summary>An account as it stands in the file. Anybody can enter as anything, and mustn't write lines of their own here.</summary>
    private static string Describe(string account) => string.Concat(account.Select(letter => letter == '#' || char.IsControl(letter) ? '?' : letter));

    private static long ReadNumber(Match signed) => long.Parse(signed.Groups["id"].Value, CultureInfo.InvariantCulture);

    /// <summary>A line as the owner has written it.</summary>
    [GeneratedRegex(@"^\s*(?<name>[^#]*[^#\s])\s+(?<word>[^#\s]+)\s*$")]
    private static partial Regex Written();

    /// <summary>A line with what the server has added.</summary>
    [GeneratedRegex(@"^(?<written>[^#]+) #(?<id>\d{1,18}) enters as [^#]*, (until \d{4}-\d\d-\d\d|used)$")]
    private static partial Regex Signed();
}

/// <summary>A word that opens somebody's account once, in place of a password that they have forgotten.</summary>
public sealed class GivenWord
{
    public const long Lifetime = 7 * 24 * 60 * 60 * 1000L;

    public string hash = "";

    /// <summary>When it ends by the person's clock, in milliseconds since 1970. 0 once somebody has come in by it.</summary>
    public long end;
}
