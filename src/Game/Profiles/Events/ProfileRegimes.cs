using static VL2.ServerApi.ProfileResponseTO;
using static VL2.ServerApi.ProfileResponseTO.RegimesTO;

namespace VL2.Profiles;

/// <summary>Which kinds of matches can be played now.</summary>
public sealed class ProfileRegimes
{
    private Countdown time = new();

    public RegimesTO data { get; private set; } = new();

    public void SetData(RegimesTO? data)
    {
        this.data = data ?? new();
        time = new((this.data.group2 ?? []).Select(regime => (double)regime.seconds));
    }

    /// <summary>For the kinds of the second group, which come and go.</summary>
    public long GetSeconds(BattleModeItemTO regime) => time.GetSeconds(regime.seconds);

    public Ticked UpdateTick(float deltaTime) => time.Tick(deltaTime);
}
