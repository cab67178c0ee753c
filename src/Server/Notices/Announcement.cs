using System.Text.Json;
using System.Text.Json.Serialization;
using VL2.ServerApi;

namespace Server.Notices;

/// <summary>What whoever runs this server says to all who are there, as its file has it.</summary>
public sealed class Announcement : IJsonOnDeserialized
{
    /// <summary>In letters: people read it in passing.</summary>
    private const int Longest = 300;

    /// <summary>One language is enough. Without any the game has words of its own for a server that is being looked after.</summary>
    public string? en, ru;

    /// <summary>The server is being looked after from then on, and nobody can play there. Without it there are only the words.</summary>
    public DateTime? from;

    /// <summary>Until then that lasts, or else the words are true.</summary>
    public DateTime? until;

    internal Dictionary<string, string> texts => new (string language, string? text)[] { ("en", en), ("ru", ru) }
        .Where(words => !string.IsNullOrWhiteSpace(words.text)).ToDictionary(words => words.language, words => words.text!);

    /// <param name="now">In milliseconds since 1970.</param>
    internal bool IsOver(long now) => now >= GetTime(until);

    /// <inheritdoc cref="IsOver"/>
    internal bool IsClosing(long now) => now >= GetTime(from) && !IsOver(now);

    /// <param name="id">By which games know that they have shown it.</param>
    /// <param name="now">In milliseconds since 1970.</param>
    internal NotifySystemTO Tell(long id, long now) => new()
    {
        id = id, texts = texts, closesIn = from == null ? null : GetSeconds(from, now), opensIn = GetSeconds(until, now),
    };

    /// <inheritdoc cref="IsOver"/>
    internal MaintenanceData Explain(long now)
        => new() { maintenanceTime = GetSeconds(until, now), maintenanceMessage = texts.Values.FirstOrDefault(), messages = texts };

    /// <summary>What can't be meant so.</summary>
    void IJsonOnDeserialized.OnDeserialized()
    {
        if (until <= from) throw new JsonException("\"until\" has to be later than \"from\"");
        if (from == null && texts.Count == 0) throw new JsonException("It says nothing: \"en\" or \"ru\" is missing");
        if (texts.Values.Any(text => text.Length > Longest)) throw new JsonException($"A text has {Longest} letters at most");
    }

    private static long GetSeconds(DateTime? time, long now) => time == null ? 0 : Math.Max(0, (GetTime(time)!.Value - now + 999) / 1000);

    /// <summary>The owner writes it as the clock of their machine shows it.</summary>
    private static long? GetTime(DateTime? time) => time is { } date ? new DateTimeOffset(date).ToUnixTimeMilliseconds() : null;
}
