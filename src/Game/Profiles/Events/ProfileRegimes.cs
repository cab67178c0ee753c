using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Which kinds of matches can be played now.</summary>
public sealed class ProfileRegimes
{
    public ProfileResponseTO.RegimesTO? data { get; private set; }

    public void SetData(ProfileResponseTO.RegimesTO? data) => this.data = data;

    public Ticked UpdateTick(float deltaTime) => Ticked.Nothing;
}
