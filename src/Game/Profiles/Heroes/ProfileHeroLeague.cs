using VL2.ServerApi;
using static VL2.ServerApi.HeroLeagueTO;

namespace VL2.Profiles;

/// <summary>The league in which a hero meets those of other players.</summary>
public sealed class ProfileHeroLeague
{
    private Countdown time = new();

    public HeroLeagueTO? data { get; private set; }

    /// <summary>Null for somebody who doesn't take part.</summary>
    public ParticipantUserInfoTO? me { get; private set; }

    /// <summary>From 1; 0 as long as there is no place.</summary>
    public int myPosition => me?.position ?? 0;

    /// <summary>Without news the league stays as it was.</summary>
    public void SetInfo(UserProfile owner, HeroLeagueTO? data)
    {
        if (data == null) return;
        this.data = data;
        time = new(data.secondsTimeRemaining);
        var participants = data.participants ?? [];
        me = participants.FirstOrDefault(participant => participant.userId == owner.serverUserId);
        foreach (var participant in participants) participant.clientPosition = 0;
        foreach (var (index, participant) in participants.Where(HasPlace).OrderBy(participant => participant.position).Index())
            participant.clientPosition = index + 1;
    }

    public bool UpdateTick(float deltaTime) => time.Tick(deltaTime);

    private static bool HasPlace(ParticipantUserInfoTO participant) => participant.position != 0;
}
