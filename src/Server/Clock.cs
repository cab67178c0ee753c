namespace Server;

/// <summary>The system's clock, unless a test brings its own. Whatever concerns a person goes by their <see cref="Turn.now"/>.</summary>
/// <param name="time">In milliseconds since 1970.</param>
public sealed class Clock(Func<long>? time = null)
{
    private readonly Func<long> time = time ?? (() => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds());

    public long Now() => time();
}
