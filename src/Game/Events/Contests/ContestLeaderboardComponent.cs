using KX.Engine;
using Stage.Windows.Components;
using VL2.Leaderboards;
using VL2.People;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Events.Contests;

/// <summary>The ranking of a contest. It is reloaded regularly while it is visible.</summary>
internal sealed class ContestLeaderboardComponent : PanelComponent
{
    /// <summary>Seconds between updates.</summary>
    private const double Pause = 60;

    private readonly LeaderboardComponent leaderboard = new(PointsKind.ofContests, OpenProfile);
    private double lastRequest;

    public ContestLeaderboardComponent() : base(PanelKind.Wood)
    {
        padding = 12;
        Add(leaderboard);
    }

    public void SetRows(LeaderboardRow[] rows) => leaderboard.SetRows(rows);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Ask();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (Frame.RealTime > lastRequest + Pause) Ask();
    }

    private void Ask()
    {
        lastRequest = Frame.RealTime;
        SocialUtils.player.Refresh(ProfileRequestMask.Challenges);
    }

    private static void OpenProfile(LeaderboardPlayer player) => ProfilePopupScreen.Open(player, "HeroLeague|RivalTokens");
}
