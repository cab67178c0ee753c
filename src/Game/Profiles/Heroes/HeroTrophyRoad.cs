using VL2.ServerApi;
using static VL2.ServerApi.ProfileResponseTO;
using Road = VL2.ServerApi.HeroResponseTO.Hero.HeroTrophyRoad;

namespace VL2.Profiles;

/// <summary>A hero's reward track, divided into ranks. Each step has rewards for everybody, and further ones for owners of the rank's pass.</summary>
public sealed class HeroTrophyRoad
{
    public HeroTrophyRoad(HeroTrophyRoadTO? progress, HeroResponseTO.Hero.HeroTrophyRoad? road)
    {
        points = progress?.points ?? 0;
        ranks = [.. (road?.ranks ?? []).Select((rank, i)
            => new HeroTrophyRoadRank(i + 1, points, progress?.ranks?.ElementAtOrDefault(i) ?? default, rank))];
    }

    public HeroTrophyRoadRank[] ranks { get; }

    public int points { get; }

    /// <summary>How many rewards can be taken now, counted as in <see cref="HeroTrophyRoadStep.notTakenCount"/>.</summary>
    public int notTakenCount => ranks.Sum(rank => rank.notTakenCount);

    private IEnumerable<HeroTrophyRoadStep> steps => ranks.SelectMany(rank => rank.steps);

    /// <summary>The last step that is reached.</summary>
    public HeroTrophyRoadStep? GetCurrentStep() => steps.LastOrDefault(step => step.isReached);

    public HeroTrophyRoadStep? GetNextStep() => steps.FirstOrDefault(step => !step.isReached);

    /// <summary>All rewards that can be taken now.</summary>
    public IEnumerable<CargoTO> GetReady()
        => from step in steps
           from withPass in new[] { false, true }
           where step.CanTake(withPass)
           from reward in step.GetRewards(withPass)
           select reward;

    /// <summary>
    /// Returns the main reward of the next step; null after the last step. If the player has the pass, the pass's reward is preferred.
    /// </summary>
    public CargoTO? GetNextReward()
        => GetNextStep() is { } next && Array.Find(ranks, rank => rank.steps.Contains(next)) is { } rank
        ? next.GetReward(rank.hasPass) ?? next.GetReward(false) : null;

    /// <summary>Returns the rank that a hero with this number of points reaches next; 0 in the last rank.</summary>
    public int GetNextRank(int points) => ranks.SkipLast(1).FirstOrDefault(rank => rank.steps.Any(step => step.points > points))?.rank + 1 ?? 0;

    /// <summary>Returns the progress from the previous rank to this one, from 0 to 1.</summary>
    public float GetProgress(int rank, int points)
    {
        var from = ranks.ElementAtOrDefault(rank - 3)?.steps[^1].points ?? 0;
        return float.Clamp((points - from) / (float)(ranks[rank - 2].steps[^1].points - from), 0, 1);
    }

    /// <summary>Returns the progress from the current step to the next one, from 0 to 1.</summary>
    public float GetCurrentProgress()
    {
        var from = GetCurrentStep()?.points ?? 0;
        return GetNextStep() is { } next ? (points - from) / (float)(next.points - from) : 1;
    }
}

/// <summary>A rank on a hero's reward track, counted from 1, with a pass of its own.</summary>
public sealed class HeroTrophyRoadRank(int rank, int points, HeroTrophyRoadTO.RankTO progress, Road.Rank data)
{
    public int rank { get; } = rank;

    public HeroTrophyRoadStep[] steps { get; } = [.. (data.steps ?? []).Select((step, i)
        => new HeroTrophyRoadStep(step, points >= step.points, progress.hasPass, progress.rewards?.ElementAtOrDefault(i) ?? default))];

    public bool hasPass => progress.hasPass;

    /// <summary>The pass; null if it isn't for sale.</summary>
    public ProductTO? pass => data.pass;

    /// <summary>Whether the pass brings anything besides gold. Otherwise it isn't offered.</summary>
    public bool passIsWorthIt
        => steps.SelectMany(step => step.GetRewards(withPass: true)).Any(reward => reward.currency.clientId != (int)Currency.Gold);

    public int notTakenCount => steps.Sum(step => step.notTakenCount);
}

/// <summary>A step of a hero's reward track.</summary>
public sealed class HeroTrophyRoadStep(Road.Step data, bool isReached, bool hasPass, HeroTrophyRoadTO.StepTO taken)
{
    public int points => data.points;
    public bool isReached { get; } = isReached;

    /// <summary>How many rewards can be taken now. All rewards for everybody count as one, and so do all rewards of the pass.</summary>
    public int notTakenCount => (CanTake(false) ? 1 : 0) + (CanTake(true) ? 1 : 0);

    /// <summary>Returns the step's main reward; null if there is none.</summary>
    public CargoTO? GetReward(bool withPass) => GetRewards(withPass).FirstOrDefault();

    /// <summary>Returns the rewards for everybody, or those of the pass. Things that the player can't use any more are replaced by gold.</summary>
    public CargoTO[] GetRewards(bool withPass)
        => Array.ConvertAll(data.GetSide(withPass), reward => SocialUtils.player.surplus.Replace(reward, IsTaken(withPass)));

    public bool IsTaken(bool withPass) => withPass ? taken.cargoPassTaken : taken.cargoFreeTaken;

    /// <param name="checkPass">
    /// Whether the player must have the pass to take its rewards. False also includes rewards that the player could take after buying the pass.
    /// </param>
    public bool CanTake(bool withPass, bool checkPass = true)
        => isReached && !IsTaken(withPass) && GetReward(withPass) != null && (!withPass || !checkPass || hasPass);
}
