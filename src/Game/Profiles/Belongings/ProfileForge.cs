using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>The forge, and what it is making.</summary>
public sealed class ProfileForge
{
    public ProfileResponseTO.ForgeTO? data { get; private set; }

    public void SetData(ProfileResponseTO.ForgeTO? data) => this.data = data;
}
