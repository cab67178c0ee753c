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

    /// <returns>Whether a phase has ended.</returns>
    public bool Update(float deltaTime) => false;
}
