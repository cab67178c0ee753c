using KX.Engine;

namespace Game.Tests;

/// <summary>
/// The time that the driver lets pass, however long the machine takes for it. It begins at noon of a Monday on which a season begins, whenever
/// the test runs.
/// </summary>
internal sealed class DriverClock : TimeProvider
{
    private static readonly DateTimeOffset noon = new DateTime(2026, 3, 2, 12, 0, 0, DateTimeKind.Local);

    private readonly double start = Frame.RealTime;

    public override long GetTimestamp() => (long)(Frame.RealTime * TimestampFrequency);

    public override DateTimeOffset GetUtcNow() => noon.ToUniversalTime().AddSeconds(Frame.RealTime - start);
}
