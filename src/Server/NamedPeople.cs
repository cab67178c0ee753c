using System.Globalization;
using Server.People;
using Server.Store;

namespace Server;

/// <summary>People whom whoever runs this server has named, for instance because they disturb others.</summary>
/// <inheritdoc/>
public sealed class NamedPeople(string? file = null) : OwnersList(file)
{
    private volatile HashSet<long> people = [];

    /// <summary>Somebody stands there who didn't before.</summary>
    internal event Action<long>? Added;

    internal bool Has(long person, Everybody all)
    {
        Look(all);
        return people.Contains(person);
    }

    internal IEnumerable<long> FindAll(Everybody all)
    {
        Look(all);
        return people;
    }

    private protected override string Sign(string line, Everybody all)
        => line.Contains('#') || all.Find(Key.OfName(line.Trim())).GetBlocking() is not { } id ? line : $"{line.Trim()} #{id}";

    private protected override string? Explain(string line) => line.Contains('#') ? null : $"nobody is called \"{line}\"";

    private protected override void Take(string[] lines)
    {
        var before = people;
        people = [.. lines.Select(ReadNumber).OfType<long>()];
        foreach (var person in people.Except(before)) Added?.Invoke(person);
    }

    /// <summary>The number behind a name; null for names that nobody has yet.</summary>
    private static long? ReadNumber(string line)
        => long.TryParse(line.AsSpan(line.LastIndexOf('#') + 1).Trim(), NumberStyles.None, CultureInfo.InvariantCulture, out var number)
        && line.Contains('#') ? number : null;
}
