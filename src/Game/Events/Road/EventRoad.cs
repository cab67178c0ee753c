using Stage.Windows;
using VL2.Online;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Events.Road;

/// <summary>How far the player is on the road of an event.</summary>
internal static class EventRoad
{
    public static bool IsTaken(CurrentEvent current, int step, bool withPass)
        => (withPass ? current.progress.passTaken : current.progress.freeTaken)?.Contains(step) == true;

    /// <summary>All that can be taken now.</summary>
    public static IEnumerable<CargoTO> GetReady(CurrentEvent current)
    {
        foreach (var (index, step) in current.rules.steps!.Index().Where(step => step.Item.points <= current.progress.points))
        {
            if (step.cargoFree != null && !IsTaken(current, index, withPass: false)) yield return step.cargoFree;
            if (step.cargoPass != null && current.progress.hasPass && !IsTaken(current, index, withPass: true)) yield return step.cargoPass;
        }
    }

    /// <summary>All that waits there is opened together.</summary>
    public static void TakeAll(CurrentEvent current, WindowComponent source) => new Claim<TakeChallengeStepCargoResponseTO>(source)
    {
        request = answer => NetworkManager.TakeChallengeAll(current.number, answer),
        drops = data => data.drops,
    }.Start();
}
