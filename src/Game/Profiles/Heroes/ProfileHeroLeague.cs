using KX.Content;
using VL2.ServerApi;
using static VL2.ServerApi.HeroLeagueTO;

namespace VL2.Profiles;

/// <summary>The league in which a hero meets those of other players.</summary>
public sealed class ProfileHeroLeague
{
    private static readonly LocalizationKey[] titles = ["HeroLeague|Yard", "HeroLeague|Village", "HeroLeague|Fair", "HeroLeague|Castle",
        "HeroLeague|Songs"];

    private Countdown time = new();

    public HeroLeagueTO? data { get; private set; }

    /// <summary>The owner's place among others; null for somebody who doesn't take part.</summary>
    public ParticipantUserInfoTO? me { get; private set; }

    /// <summary>The owner's place, from 1; 0 as long as there is none.</summary>
    public int myPosition => me?.position ?? 0;

    /// <param name="league">The league, from 0 for the humblest.</param>
    public static LocalizationKey GetTitle(int league) => titles[int.Clamp(league, 0, titles.Length - 1)];

    /// <summary>Takes over what the server says of the league. Without news it stays as it was.</summary>
    public void SetInfo(UserProfile owner, HeroLeagueTO? data)
    {
        if (data == null) return;
        this.data = data;
        time = new(data.secondsTimeRemaining);
        me = data.GetParticipant(owner.serverUserId);
    }

    public bool UpdateTick(float deltaTime) => time.Tick(deltaTime);
}
