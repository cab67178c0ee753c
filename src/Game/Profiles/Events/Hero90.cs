using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>An event of ninety days in which heroes earn chests.</summary>
public sealed class Hero90
{
    private Countdown end, nextChest;

    public Hero90ResponseTO data { get; private set; } = new();

    public long secondsRemaining => end.shown;

    public long secondsToNextChest => nextChest.shown;

    public void SetData(Hero90ResponseTO? data)
    {
        this.data = data ?? new();
        (end, nextChest) = (new(this.data.tillSec), new(this.data.chest90?.sec ?? 0));
    }

    public Ticked UpdateTick(float deltaTime) => end.Tick(deltaTime) | nextChest.Tick(deltaTime);
}
