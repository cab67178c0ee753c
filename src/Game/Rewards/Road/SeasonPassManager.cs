using KX.Content;
using Stage.Texts;
using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace VL2.Rewards;

/// <summary>The road of the season's pass.</summary>
public sealed class SeasonPassManager : SeasonRoadManagerBase<SeasonPassManager>, IRewardRoad
{
    private ChallengeItemTO data = new();

    public PictureId sign => "icon/ticket";

    public LocalizationKey title => "Season|PassRoad";

    /// <summary>The road with the player's current progress.</summary>
    public PassRoad road => new(data, points, profile.season.hasPass, profile.season.freeTaken, profile.season.passTaken);

    public int pointsForVictory => data.pointsForVictory;

    /// <summary>The player's points on the road of the season's pass.</summary>
    public static int points => SocialUtils.player.challenges.GetBattlePass()?.points ?? 0;

    /// <summary>The title of the road, with the number of steps that are reached with the given points.</summary>
    public string GetTitle(int points)
    {
        var road = this.road with { points = points };
        return Localization.Get(road.reached > 0 ? "Season|PassRoadStep" : title, road.reached, road.steps.Length);
    }

    public RewardStep? FindNext(int points) => road.FindNext(points);

    /// <summary>Takes all available rewards of the road, not only the given one.</summary>
    public void Take(WindowComponent source, RewardStep step, Action<bool> callback) => new Claim<TakeChallengeStepCargoResponseTO>(source)
    {
        request = answer => NetworkManager.TakeChallengeAll(ChallengesTO.BattlePass, answer),
        drops = data => data.drops,
    }.Start(callback);

    internal void SetData(ChallengeItemTO data)
    {
        this.data = data;
        profile.RaiseCallback(CallbackEventType.ChallengesChanged);
    }

    protected override void Ask(Action<bool>? callback) => NetworkManager.GetChallengesData(response =>
    {
        var pass = Array.Find(response.data?.items ?? [], challenge => challenge.id == ChallengesTO.BattlePass);
        if (pass != null) SetData(pass);
        callback?.Invoke(pass != null);
    });
}
