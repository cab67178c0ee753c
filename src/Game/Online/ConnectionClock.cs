using KX.Engine;

namespace VL2.Online;

/// <summary>
/// The clock for communication with servers, for example for timeouts. The time that players see comes from the <see cref="WallClock"/>.
/// </summary>
public static class ConnectionClock
{
    public static TimeProvider source { get; set; } = TimeProvider.System;

    /// <inheritdoc cref="TimeProviderExtensions.GetUnixTime"/>
    public static long GetUnixTime() => source.GetUnixTime();

    /// <inheritdoc cref="TimeProviderExtensions.GetMonotonicTime"/>
    public static long GetMonotonicTime() => source.GetMonotonicTime();
}
