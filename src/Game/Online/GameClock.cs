using KX.Engine;

namespace VL2.Online;

/// <summary>
/// The clock by which the game goes in all that it has to do with servers, such as how long they may take. What players see of the time is the
/// <see cref="WallClock"/>'s.
/// </summary>
public static class GameClock
{
    public static TimeProvider source { get; set; } = TimeProvider.System;

    /// <inheritdoc cref="Clocks.GetDate"/>
    public static long GetDate() => source.GetDate();

    /// <inheritdoc cref="Clocks.GetTimePassed"/>
    public static long GetTimePassed() => source.GetTimePassed();
}
