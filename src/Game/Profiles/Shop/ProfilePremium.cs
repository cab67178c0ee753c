using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>The time in which chests hold more.</summary>
public sealed class ProfilePremium
{
    public float secs { get; private set; }

    /// <returns>Whether anything has changed.</returns>
    public bool SetInfo(ProfileResponseTO.PremiumTO? data)
    {
        secs = data?.secs ?? 0;
        return true;
    }

    public Ticked UpdateTick(float deltaTime) => Ticked.Nothing;
}
