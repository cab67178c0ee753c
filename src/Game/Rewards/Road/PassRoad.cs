using Stage.Windows;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace VL2.Rewards;

/// <summary>
/// A road with free rewards and rewards for owners of a pass, and the player's progress on it. After the last step, some roads grant the same bonus
/// repeatedly.
/// </summary>
/// <param name="freeTaken">The indices of the steps whose free rewards were taken, starting with 0 and including bonuses.</param>
public sealed record PassRoad(ChallengeItemTO rules, int points, bool hasPass, int[]? freeTaken, int[]? passTaken)
{
    /// <summary>A limit for the number of bonuses, in case the server sends unrealistic values.</summary>
    private const int MaxBonuses = 1000;

    public ChallengeItemTO.StepTO[] steps => rules.steps ?? [];

    /// <summary>The number of reached steps, without bonuses.</summary>
    public int reached => steps.Count(step => step.points <= points);

    /// <summary>The number of reached bonuses.</summary>
    private int bonuses => rules.postStepReward is { points: > 0 and var each } && steps is [.., var last] && points > last.points
        ? (int)long.Min(((long)points - last.points) / each, MaxBonuses)
        : 0;

    /// <param name="step">The index of the step, starting with 0.</param>
    public bool IsTaken(int step, bool withPass) => (withPass ? passTaken : freeTaken)?.Contains(step) == true;

    /// <returns>
    /// The first free reward that a player with these points hasn't reached or hasn't taken, or else the next bonus; null if there is neither.
    /// </returns>
    public RewardStep? FindNext(int points)
    {
        for (var index = 0; index < steps.Length; index++)
            if (steps[index].cargoFree is { } reward && (steps[index].points > points || !IsTaken(index, withPass: false)))
                return new(index == 0 ? 0 : steps[index - 1].points, steps[index].points, index, reward);
        return FindBonus();
    }

    /// <returns>The first bonus that the player hasn't taken completely; null if the road has no bonuses.</returns>
    public RewardStep? FindBonus()
    {
        if (steps.Length == 0 || rules.postStepReward is not { points: > 0, cargoFree: { } bonus } rest) return null;
        var index = steps.Length;
        while (IsTaken(index, withPass: false) && !WaitsForPass(index)) index++;
        var from = steps[^1].points + (index - steps.Length) * rest.points;
        return new(from, from + rest.points, index, IsTaken(index, withPass: false) ? rest.cargoPass! : bonus);
    }

    /// <summary>All rewards that the player can take now.</summary>
    public IEnumerable<CargoTO> GetReady()
    {
        for (var index = 0; index < reached + bonuses; index++)
        {
            var step = index < steps.Length ? steps[index] : rules.postStepReward!;
            if (!IsTaken(index, withPass: false))
                foreach (var reward in step.free) yield return reward;
            if (hasPass && !IsTaken(index, withPass: true))
                foreach (var reward in step.pass) yield return reward;
        }
    }

    /// <summary>The free rewards that the player hasn't reached yet.</summary>
    public IEnumerable<CargoTO> GetAhead() => steps.Skip(reached).SelectMany(step => step.free);

    /// <summary>The rewards that the player will get for the next steps.</summary>
    public CargoTO[] GetNext(int steps)
        => [.. this.steps.Skip(reached).Take(steps)
            .SelectMany(step => (CargoTO[])[.. step.free, .. hasPass ? step.pass : []])];

    /// <summary>All rewards of the pass, without bonuses.</summary>
    public CargoTO[] GetPassRewards() => CraftManager.SumCargo(steps.SelectMany(step => step.pass));

    /// <summary>The rewards of the pass that were taken already.</summary>
    public CargoTO[] GetPassTaken()
        => CraftManager.SumCargo((passTaken ?? [])
            .SelectMany(index => (index < steps.Length ? steps[index] : rules.postStepReward)?.pass ?? []));

    /// <summary>The rewards that become available by buying the pass.</summary>
    /// <param name="levels">The number of steps that the purchase includes. The free rewards of these steps are returned as well.</param>
    public CargoTO[] GetAtOnce(int levels)
        =>
        [
            .. steps.Take(reached + levels).Concat(Enumerable.Repeat(rules.postStepReward, bonuses))
                .SelectMany(step => step?.pass ?? []),
            .. steps.Skip(reached).Take(levels).SelectMany(step => step.free),
        ];

    /// <summary>Describes the road for a <see cref="RoadComponent"/>, including the next bonus.</summary>
    /// <param name="onTake">Called when an available reward is pressed, with the component from which it flies.</param>
    /// <param name="onLocked">Called when a reward is pressed that requires the pass.</param>
    public RoadComponent.Step[] Show(Action<WindowComponent> onTake, Action onLocked)
    {
        var hasTwoSides = Array.Exists(steps, step => step.cargoPass != null);
        var shown = steps.Select((step, index) => MakeStep(step.points, index, step));
        return FindBonus() is { } bonus ? [.. shown, MakeStep(bonus.to, (int)bonus.index, rules.postStepReward!)] : [.. shown];

        RoadComponent.Step MakeStep(int goal, int index, ChallengeItemTO.StepTO step)
        {
            var free = GetReward(step.free, index, withPass: false);
            return hasTwoSides ? new(goal, free, GetReward(step.pass, index, withPass: true)) : new(goal, free);
        }

        RoadComponent.Reward GetReward(CargoTO[] rewards, int index, bool withPass)
            => new(rewards, IsTaken(index, withPass), onTake, withPass && !hasPass) { onLocked = onLocked };
    }

    private bool WaitsForPass(int bonus) => hasPass && rules.postStepReward!.cargoPass != null && !IsTaken(bonus, withPass: true);
}
