using System.Globalization;
using System.Text.RegularExpressions;
using Server.People;
using Server.Store;

namespace Server;

/// <summary>
/// People whom whoever runs this server has named, for instance because they disturb others. Behind the number of each can stand why.
/// </summary>
/// <inheritdoc/>
public sealed partial class NamedPeople(string? file = null) : OwnersList(file)
{
    /// <summary>Why each of them stands there. Empty where the owner hasn't said it.</summary>
    private volatile Dictionary<long, string> reasons = [];

    /// <summary>Somebody stands there who didn't before.</summary>
    internal event Action<long>? Added;

    internal bool Has(long person, Everybody all) => FindReason(person, all) != null;

    /// <summary>Why somebody stands there. Null if they don't.</summary>
    internal string? FindReason(long person, Everybody all)
    {
        Look(all);
        return reasons.GetValueOrDefault(person);
    }

    internal IEnumerable<long> FindAll(Everybody all)
    {
        Look(all);
        return reasons.Keys;
    }

    private protected override string Sign(string line, Everybody all)
        => line.Contains('#') || all.Find(Key.OfName(line.Trim())).GetBlocking() is not { } id ? line : $"{line.Trim()} #{id}";

    private protected override string? Explain(string line) => Signed().IsMatch(line) ? null : $"nobody is called \"{line}\"";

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

    /// <summary>A line with the number of somebody, and perhaps a reason. That can hold other numbers, but no name does.</summary>
    [GeneratedRegex(@"^[^#]*#\s*(?<id>[0-9]{1,18})\b[\s:;,.–—-]*(?<reason>.*?)\s*$")]
    private static partial Regex Signed();
}
