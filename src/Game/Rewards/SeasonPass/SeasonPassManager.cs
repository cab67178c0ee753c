using KX.Content;
using Stage.Windows;
using VL2.Managers;
using VL2.Online;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace VL2.Rewards;

/// <summary>Knows the levels of the season's pass, and which of their rewards the player has taken.</summary>
public sealed class SeasonPassManager : BaseManager<SeasonPassManager>, IRewardRoad
{
    private ChallengeItemTO data = new();

    public PictureId sign => "icon/ticket";

    public LocalizationKey title => "Resource|Pass";

    private ChallengeItemTO.StepTO[] steps => data.steps ?? [];

    /// <summary>Seasons end, and people play on several machines.</summary>
    public static void RequestData() => NetworkManager.GetChallengesData(answer =>
    {
        if (Array.Find(answer.data?.items ?? [], challenge => challenge.id == ChallengesTO.BattlePass) is { } pass) instance.SetData(pass);
    });

    public RewardStep? FindNext(int points)
    {
        var next = Array.FindIndex(steps, step => step.points > points || !step.cargoFreeTaken);
        if (next >= 0) return new(next == 0 ? 0 : steps[next - 1].points, steps[next].points, next, steps[next].cargoFree!);
        if (steps.Length == 0 || data.postStepReward is not { points: > 0, cargoFree: { } bonus } rest) return null;
        // the bonuses behind the last level have no end
        var from = points - (points - steps[^1].points) % rest.points;
        return new(from, from + rest.points, steps.Length, bonus);
    }

    /// <summary>With all others that wait.</summary>
    public void Take(WindowComponent source, RewardStep step, Action<bool> callback) => new Claim<TakeChallengeStepCargoResponseTO>(source)
    {
        request = answer => NetworkManager.TakeChallengeAll(ChallengesTO.BattlePass, answer),
        drops = data => data.drops,
    }.Start(isTaken =>
    {
        if (isTaken) RequestData();
        callback(isTaken);
    });

    internal void SetData(ChallengeItemTO data) => this.data = data;
}
