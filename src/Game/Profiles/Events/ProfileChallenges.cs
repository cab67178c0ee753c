using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Seasons and events that count points.</summary>
public sealed class ProfileChallenges
{
    public ChallengesTO? data { get; private set; }

    /// <returns>Whether anything has changed.</returns>
    public bool SetInfo(ChallengesTO? data)
    {
        this.data = data;
        return true;
    }

    public Ticked UpdateTick(float deltaTime) => Ticked.Nothing;
}
