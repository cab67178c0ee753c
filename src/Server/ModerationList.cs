using System.Globalization;
using System.Text.RegularExpressions;
using Server.People;
using Server.Store;

namespace Server;

/// <summary>
/// A list of players in a file of the server's owner, for instance of banned players. Each line can contain a reason after the player's number.
/// </summary>
/// <inheritdoc/>
public sealed partial class ModerationList(string? file = null) : PlayerListFile(file)
{
    /// <summary>The reason why each player is on the list; an empty text if the owner hasn't given one.</summary>
    private volatile Dictionary<long, string> reasons = [];

    /// <summary>Raised when a player was added to the list.</summary>
    internal event Action<long>? Added;

    internal bool Has(long person, PlayerRepository all) => FindReason(person, all) != null;

    /// <summary>Why a player is on the list. Null if they aren't.</summary>
    internal string? FindReason(long person, PlayerRepository all)
    {
        Reload(all);
        return reasons.GetValueOrDefault(person);
    }

    internal IEnumerable<long> FindAll(PlayerRepository all)
    {
        Reload(all);
        return reasons.Keys;
    }

    private protected override string Sign(string line, PlayerRepository all)
        => line.Contains('#') || all.Find(Key.OfName(line.Trim())).GetBlocking() is not { } id ? line : $"{line.Trim()} #{id}";

    private protected override string? FindError(string line) => Signed().IsMatch(line) ? null : $"there is no player called \"{line}\"";

    private protected override void Take(string[] lines)
    {
        var before = reasons;
        var next = new Dictionary<long, string>();
        foreach (var line in lines)
            if (Signed().Match(line) is { Success: true } signed)
                next[long.Parse(signed.Groups["id"].Value, CultureInfo.InvariantCulture)] = signed.Groups["reason"].Value;
        reasons = next;
        foreach (var person in next.Keys.Except(before.Keys)) Added?.Invoke(person);
    }

    /// <summary>A line with the number of a player after the first #, and perhaps a reason.</summary>
    [GeneratedRegex(@"^[^#]*#\s*(?<id>[0-9]{1,18})\b[\s:;,.–—-]*(?<reason>.*?)\s*$")]
    private static partial Regex Signed();
}
