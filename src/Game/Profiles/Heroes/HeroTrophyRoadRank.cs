using VL2.ServerApi;
using static VL2.ServerApi.ProfileResponseTO;
using Road = VL2.ServerApi.HeroResponseTO.Hero.HeroTrophyRoad;

namespace VL2.Profiles;

/// <summary>A part of a hero's road, from 1, with a pass of its own.</summary>
public sealed class HeroTrophyRoadRank(int rank, int points, HeroTrophyRoadTO.RankTO progress, Road.Rank data)
{
    public int rank { get; } = rank;

    public HeroTrophyRoadStep[] steps { get; } = [.. (data.steps ?? []).Select((step, i)
        => new HeroTrophyRoadStep(step, points >= step.points, progress.hasPass, progress.rewards?.ElementAtOrDefault(i) ?? default))];

    public bool hasPass => progress.hasPass;

    /// <summary>The pass; null where nobody sells it.</summary>
    public ProductTO? pass => data.pass;

    /// <summary>Whether the pass brings more than gold. Nobody is asked to pay for gold alone.</summary>
    public bool passIsWorthIt
        => Array.Exists(steps, step => step.GetReward(withPass: true) is { } reward && reward.currency.clientId != (int)Currency.Gold);

    public int notTakenCount => steps.Sum(step => step.notTakenCount);
}

/// <summary>One step of a hero's road.</summary>
public sealed class HeroTrophyRoadStep(Road.Step data, bool isReached, bool hasPass, HeroTrophyRoadTO.StepTO taken)
{
    public int points => data.points;
    public bool isReached { get; } = isReached;

    /// <summary>Rewards that can be taken now.</summary>
    public int notTakenCount => (CanTake(false) ? 1 : 0) + (CanTake(true) ? 1 : 0);

    /// <summary>The reward as it is for the player.</summary>
    public CargoTO? GetReward(bool withPass)
    {
        var reward = withPass ? data.cargoPass : data.cargoFree;
        return reward == null ? null : SocialUtils.player.surplus.Replace(reward, IsTaken(withPass));
    }

    public bool IsTaken(bool withPass) => withPass ? taken.cargoPassTaken : taken.cargoFreeTaken;

    /// <param name="checkPass">Whether only players with the pass can take its rewards. Otherwise those who could still buy it count, too.</param>
    public bool CanTake(bool withPass, bool checkPass = true)
        => isReached && !IsTaken(withPass) && GetReward(withPass) != null && (!withPass || !checkPass || hasPass);
}
