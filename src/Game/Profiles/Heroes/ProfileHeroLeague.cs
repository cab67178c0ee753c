using KX.Content;
using VL2.ServerApi;
using static VL2.ServerApi.HeroLeagueTO;

namespace VL2.Profiles;

/// <summary>The league in which a hero competes with the same hero of other players.</summary>
public sealed class ProfileHeroLeague
{
    private static readonly LocalizationKey[] titles = ["HeroLeague|Yard", "HeroLeague|Village", "HeroLeague|Fair", "HeroLeague|Castle",
        "HeroLeague|Songs"];

    private Countdown time = new();

    public HeroLeagueTO? data { get; private set; }

    /// <summary>The owner's entry in the league; null if the owner doesn't take part.</summary>
    public ParticipantUserInfoTO? me { get; private set; }

    /// <summary>The owner's place, counted from 1; 0 if the owner has none.</summary>
    public int myPosition => me?.position ?? 0;

    /// <param name="league">The league's index; 0 for the lowest one.</param>
    public static LocalizationKey GetTitle(int league) => titles[int.Clamp(league, 0, titles.Length - 1)];

    /// <summary>Applies the server's data. Null leaves the league as it was.</summary>
    public void SetInfo(UserProfile owner, HeroLeagueTO? data)
    {
        if (data == null) return;
        this.data = data;
        time = new(data.secondsTimeRemaining);
        me = data.GetParticipant(owner.serverUserId);
    }

    public bool UpdateTick(float deltaTime) => time.Tick(deltaTime);
}
