using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>The forge, and what it is making.</summary>
public sealed class ProfileForge
{
    public ProfileResponseTO.ForgeTO? data { get; private set; }

    public ProfileForgeState state => data switch
    {
        { readyArtifact: not null } => ProfileForgeState.Ready,
        { buildingArtifact: not null } => ProfileForgeState.Building,
        _ => ProfileForgeState.Idle,
    };

    public void SetData(ProfileResponseTO.ForgeTO? data) => this.data = data;
}

public enum ProfileForgeState
{
    Idle,
    Building,
    Ready,
}
