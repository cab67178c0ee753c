using Stage.Windows;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace VL2.Rewards;

/// <summary>
/// A road whose steps have two sides, one for everybody and one for who has the pass, and how far the player is there. Behind the last step the same
/// bonus can come again and again.
/// </summary>
/// <param name="freeTaken">Steps from 0 on, and bonuses behind them.</param>
public sealed record PassRoad(ChallengeItemTO rules, int points, bool hasPass, int[]? freeTaken, int[]? passTaken)
{
    public ChallengeItemTO.StepTO[] steps => rules.steps ?? [];

    /// <summary>How many steps are reached, without bonuses.</summary>
    public int reached => steps.Count(step => step.points <= points);

    /// <param name="step">From 0.</param>
    public bool IsTaken(int step, bool withPass) => (withPass ? passTaken : freeTaken)?.Contains(step) == true;

    /// <returns>The first that somebody with so many points doesn't have.</returns>
    public RewardStep? FindNext(int points)
    {
        for (var index = 0; index < steps.Length; index++)
            if (steps[index].cargoFree is { } reward && (steps[index].points > points || !IsTaken(index, withPass: false)))
                return new(index == 0 ? 0 : steps[index - 1].points, steps[index].points, index, reward);
        return FindBonus();
    }

    /// <returns>The first behind the last level that the player doesn't have.</returns>
    public RewardStep? FindBonus()
    {
        if (steps.Length == 0 || rules.postStepReward is not { points: > 0, cargoFree: { } bonus } rest) return null;
        var index = steps.Length;
        while (IsTaken(index, withPass: false)) index++;
        var from = steps[^1].points + (index - steps.Length) * rest.points;
        return new(from, from + rest.points, index, bonus);
    }

    /// <summary>All that can be taken now.</summary>
    public IEnumerable<CargoTO> GetReady()
    {
        foreach (var (index, step) in steps.Take(reached).Index())
        {
            if (step.cargoFree != null && !IsTaken(index, withPass: false)) yield return step.cargoFree;
            if (step.cargoPass != null && hasPass && !IsTaken(index, withPass: true)) yield return step.cargoPass;
        }
        if (FindBonus() is not { } bonus) yield break;
        for (var next = bonus.to; next <= points; next += bonus.to - bonus.from) yield return bonus.reward;
    }

    /// <summary>What lies there for everybody and still has to be reached.</summary>
    public IEnumerable<CargoTO> GetAhead() => steps.Skip(reached).Select(step => step.cargoFree).OfType<CargoTO>();

    /// <summary>What the pass brings on the whole road.</summary>
    public CargoTO[] GetPassRewards() => CraftManager.SumCargo(steps.Select(step => step.cargoPass).OfType<CargoTO>());

    /// <summary>All that can be taken as soon as the pass is bought.</summary>
    /// <param name="levels">That come with it. Whoever gets them also gets what lies there for everybody.</param>
    public CargoTO[] GetAtOnce(int levels)
        => [.. steps.Take(reached + levels).Select(step => step.cargoPass).Concat(steps.Skip(reached).Take(levels).Select(step => step.cargoFree))
            .OfType<CargoTO>()];

    /// <summary>As a <see cref="RoadComponent"/> shows it, with the next of the bonuses.</summary>
    /// <param name="onTake">Hears the part from which the reward flies.</param>
    public RoadComponent.Step[] Show(Action<WindowComponent> onTake)
    {
        var hasTwoSides = Array.Exists(steps, step => step.cargoPass != null);
        var shown = steps.Select((step,
            index) => MakeStep(step.points, GetReward(step.cargoFree, index, false), GetReward(step.cargoPass, index, true)));
        return FindBonus() is { } bonus ? [.. shown, MakeStep(bonus.to, new(bonus.reward, false, onTake), new(null, false, onTake))] : [.. shown];

        RoadComponent.Step MakeStep(int goal, RoadComponent.Reward free, RoadComponent.Reward pass)
            => hasTwoSides ? new(goal, free, pass) : new(goal, free);

        RoadComponent.Reward GetReward(CargoTO? cargo, int index, bool withPass)
            => new(cargo, IsTaken(index, withPass), onTake, withPass && !hasPass);
    }
}
