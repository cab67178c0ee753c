using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>An event of ninety days in which heroes earn chests.</summary>
public sealed class Hero90
{
    private Countdown time = new();

    public Hero90ResponseTO data { get; private set; } = new();

    public long secondsRemaining => time.GetSeconds(data.tillSec);

    public long secondsToNextChest => time.GetSeconds(data.chest90?.sec ?? 0);

    public void SetData(Hero90ResponseTO? data)
    {
        this.data = data ?? new();
        time = new(this.data.tillSec, this.data.chest90?.sec ?? 0);
    }

    public Ticked UpdateTick(float deltaTime) => time.Tick(deltaTime);
}
