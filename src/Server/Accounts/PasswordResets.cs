using System.Globalization;
using System.Text.RegularExpressions;
using Server.People;
using Server.Store;
using VL2.ServerApi;

namespace Server.Accounts;

/// <summary>
/// One-time words for players who have forgotten their password. The owner of the server writes them into a file, with a player's name and a word on
/// each line, as in "Ann blue-goose". The server adds the name by which the player signs in, and how long the word is valid.
/// </summary>
/// <inheritdoc/>
public sealed partial class PasswordResets(string? file = null) : PlayerListFile(file)
{
    /// <summary>The hashes of the words in the file, each with the id of its player.</summary>
    private volatile HashSet<(long person, string hash)> words = [];

    /// <summary>Whether the word lets this player in now.</summary>
    internal bool Opens(Person person, string? word) => word != null && Find(person, word) != null;

    /// <exception cref="RefusedException">The word isn't valid any more.</exception>
    internal void Use(Person person, string word) => (Find(person, word) ?? throw Wrong()).end = 0;

    /// <summary>The error for a wrong word, also if the player has never been given one.</summary>
    internal static RefusedException Wrong() => new(ErrorCode.WRONG_AUTH, "The one-time word is wrong or has expired", ErrorKey.WrongWord);

    private protected override string Sign(string line, PlayerRepository all)
    {
        var signed = Signed().Match(line);
        if (Written().Match(signed.Success ? signed.Groups["written"].Value : line) is not { Success: true } written) return line;
        var (name, word) = (written.Groups["name"].Value, written.Groups["word"].Value);
        var id = signed.Success ? ReadNumber(signed) : all.Find(Key.OfName(name)).GetBlocking() ?? all.Find(Key.OfAccount(name)).GetBlocking();
        if (id == null || word.Length < Constants.MinPasswordLength) return line;
        if (all.Read(id.Value).GetBlocking() is not { password: not null } person) return line;
        var given = person.words.Find(known => known.hash == HashOf(word)) ?? Give(person.id, HashOf(word), all);
        var end = given.end == 0 ? "used" : $"until {DateTimeOffset.FromUnixTimeMilliseconds(given.end).LocalDateTime:yyyy-MM-dd}";
        return $"{name} {word} #{person.id} enters as {Describe(Key.GetAccount(person.keys.Find(Key.IsAccount)!))}, {end}";
    }

    private protected override string? FindError(string line) => Signed().IsMatch(line) ? null
        : $"\"{line}\" is invalid: it needs the name of a player with a password, and a word of {Constants.MinPasswordLength} letters or more";

    private protected override void Take(string[] lines)
        => words = [.. from line in lines
                       let signed = Signed().Match(line)
                       where signed.Success
                       select (ReadNumber(signed), HashOf(Written().Match(signed.Groups["written"].Value).Groups["word"].Value))];

    private OneTimeWord? Find(Person person, string word)
    {
        var hash = HashOf(word);
        return words.Contains((person.id, hash)) ? person.words.Find(known => known.hash == hash && known.end > person.clock.now) : null;
    }

    private static OneTimeWord Give(long id, string hash, PlayerRepository all)
    {
        OneTimeWord? given = null;
        all.Change(id, null, person =>
        {
            given = person.words.Find(known => known.hash == hash); // another server may have read the same line meanwhile
            if (given == null) person.words.Add(given = new() { hash = hash, end = person.clock.now + OneTimeWord.Lifetime });
            return Task.FromResult("");
        }).GetAwaiter().GetResult();
        return given!;
    }

    /// <summary>The hash of a word, which ignores case and spaces around it, since players type it by hand.</summary>
    private static string HashOf(string word) => SecretHash.Of(word.Trim().ToLowerInvariant());

    /// <summary>An account name as written to the file. Characters that would make the line unreadable for the server are replaced.</summary>
    private static string Describe(string account) => string.Concat(account.Select(letter => letter == '#' || char.IsControl(letter) ? '?' : letter));

    private static long ReadNumber(Match signed) => long.Parse(signed.Groups["id"].Value, CultureInfo.InvariantCulture);

    /// <summary>A line as the owner wrote it.</summary>
    [GeneratedRegex(@"^\s*(?<name>[^#]*[^#\s])\s+(?<word>[^#\s]+)\s*$")]
    private static partial Regex Written();

    /// <summary>A line with what the server has appended.</summary>
    [GeneratedRegex(@"^(?<written>[^#]+) #(?<id>\d{1,18}) enters as [^#]*, (until \d{4}-\d\d-\d\d|used)$")]
    private static partial Regex Signed();
}

/// <summary>A word that opens an account once, in place of a forgotten password.</summary>
public sealed class OneTimeWord
{
    public const long Lifetime = 7 * 24 * 60 * 60 * 1000L;

    public string hash = "";

    /// <summary>When the word expires by the person's clock, in milliseconds since 1970. 0 once the word has been used.</summary>
    public long end;
}
