namespace VL2.Gameplay.Host;

/// <summary>The time by which a match runs, in milliseconds. All clients of a match share it.</summary>
public interface IBattleClock
{
    long now { get; }
}

/// <summary>A clock that stands still until somebody moves it.</summary>
public sealed class ManualClock : IBattleClock
{
    public long now { get; set; }
}
