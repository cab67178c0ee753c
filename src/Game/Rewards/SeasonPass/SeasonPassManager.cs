using KX.Content;
using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace VL2.Rewards;

/// <summary>Knows the levels of the season's pass. Behind the last one the same bonus comes again and again.</summary>
public sealed class SeasonPassManager : SeasonRoadManager<SeasonPassManager>, IRewardRoad
{
    private ChallengeItemTO data = new();

    public PictureId sign => "icon/ticket";

    public ChallengeItemTO.StepTO[] steps => data.steps ?? [];

    /// <summary>How many points one victory brings.</summary>
    public int pointsForVictory => data.pointsForVictory;

    /// <summary>How many the player has.</summary>
    public static int points => SocialUtils.player.challenges.GetBattlePass()?.points ?? 0;

    private static SeasonProgressTO season => SocialUtils.player.season;

    /// <param name="step">From 0.</param>
    public static bool IsTaken(int step, bool withPass) => (withPass ? season.passTaken : season.freeTaken)?.Contains(step) == true;

    public RewardStep? FindNext(int points)
    {
        for (var index = 0; index < steps.Length; index++)
            if (steps[index].points > points || !IsTaken(index, withPass: false)) return new(index == 0 ? 0 : steps[index - 1].points, steps[index].points, index, steps[index].cargoFree!);
        return FindBonus();
    }

    /// <returns>The first behind the last level that the player doesn't have.</returns>
    public RewardStep? FindBonus()
    {
        if (steps.Length == 0 || data.postStepReward is not { points: > 0, cargoFree: { } bonus } rest) return null;
        var index = steps.Length;
        while (IsTaken(index, withPass: false)) index++;
        var from = steps[^1].points + (index - steps.Length) * rest.points;
        return new(from, from + rest.points, index, bonus);
    }

    /// <summary>All that can be taken now.</summary>
    public IEnumerable<CargoTO> GetReady()
    {
        foreach (var (index, step) in steps.Index().Where(step => step.Item.points <= points))
        {
            if (!IsTaken(index, withPass: false)) yield return step.cargoFree!;
            if (season.hasPass && !IsTaken(index, withPass: true)) yield return step.cargoPass!;
        }
        if (FindBonus() is not { } bonus) yield break;
        for (var reached = bonus.to; reached <= points; reached += bonus.to - bonus.from) yield return bonus.reward;
    }

    /// <summary>With all others that wait.</summary>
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

    protected override void Ask(Action<bool>? callback) => NetworkManager.GetChallengesData(answer =>
    {
        var pass = Array.Find(answer.data?.items ?? [], challenge => challenge.id == ChallengesTO.BattlePass);
        if (pass != null) SetData(pass);
        callback?.Invoke(pass != null);
    });
}
