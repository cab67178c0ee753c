using Server.Economy;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace Server.People;

/// <summary>A road of rewards. Each step has a free side and one for owners of the pass. Bonuses can follow the last step.</summary>
internal sealed class RewardRoad(CallContext context, Road road, RoadProgress progress)
{
    /// <summary>The maximum number of bonuses. The limit keeps documents small, because they list each bonus that was taken.</summary>
    private const int MaxBonuses = 1000;

    private int length => road.steps.Length + (road.bonusPoints > 0 ? MaxBonuses : 0);

    public static RewardRoad OfSeason(CallContext context) => new(context, context.economy.seasonPass.road, context.person.season);

    /// <summary>How many steps are reached, bonuses included.</summary>
    public int CountReached()
    {
        var steps = road.steps.Count(step => step.points <= progress.passPoints);
        if (steps < road.steps.Length || road.bonusPoints == 0) return steps;
        return int.Min(length, steps + (progress.passPoints - road.steps[^1].points) / road.bonusPoints);
    }

    /// <summary>The points at which the step with this index is reached; 0 if the index is negative. Bonuses count as further steps.</summary>
    public int GetPoints(int step)
    {
        if (step < 0) return 0;
        var bonuses = Math.Max(0, step + 1 - road.steps.Length);
        return road.steps[step - bonuses].points + bonuses * road.bonusPoints;
    }

    /// <summary>
    /// How many points lie between the last step that the player has reached and the one this many steps further. Points that the player already has
    /// for the next step aren't subtracted.
    /// </summary>
    public int CountPoints(int steps)
    {
        var last = CountReached() - 1;
        return GetPoints(last + steps) - GetPoints(last);
    }

    /// <summary>
    /// How many points the player still needs for the step that brings this hero. Null if no step does, or if the hero only comes with a pass that
    /// the player doesn't have.
    /// </summary>
    public int? CountPointsTo(int hero)
    {
        var step = Array.FindIndex(road.steps, step => Has(step.GetSide(withPass: false)) || (progress.hasPass && Has(step.GetSide(withPass: true))));
        return step < 0 ? null : int.Max(0, road.steps[step].points - progress.passPoints);

        bool Has((Reward first, Reward again) side) => side.first.OfType<Hero>().Any(some => some.id == hero);
    }

    /// <summary>How many steps and bonuses the player can still reach, up to this number.</summary>
    public int CountNext(int steps) => int.Min(steps, length - CountReached());

    public DropItemResponseTO Take(int step, bool withPass)
    {
        if (withPass && !progress.hasPass) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "This needs the pass");
        if (step < 0 || !HasRewardAt(step, withPass)) throw new RefusedException(ErrorCode.NOT_FOUND, "There is no such step");
        var taken = withPass ? progress.passTaken : progress.freeTaken;
        // a number after the last step stands for the next bonus that wasn't taken
        while (step >= road.steps.Length && taken.Contains(step)) step++;
        var reward = GetReward(step, withPass);
        var drop = context.GrantOnce(taken, step, step < CountReached(), reward);
        Note(step, withPass, reward);
        return drop;
    }

    public void TakeAll(RewardGrant grant)
    {
        for (var step = 0; step < CountReached(); step++)
        {
            if (HasRewardAt(step, withPass: false) && progress.freeTaken.Add(step)) Add(step, withPass: false);
            if (progress.hasPass && HasRewardAt(step, withPass: true) && progress.passTaken.Add(step)) Add(step, withPass: true);
        }

        void Add(int step, bool withPass)
        {
            var reward = GetReward(step, withPass);
            grant.Add(reward);
            Note(step, withPass, reward);
        }
    }

    /// <summary>Whether a reward waits to be taken.</summary>
    private bool HasReward() => Enumerable.Range(0, CountReached())
        .Any(step => HasRewardAt(step, withPass: false) && !progress.freeTaken.Contains(step)
            || progress.hasPass && HasRewardAt(step, withPass: true) && !progress.passTaken.Contains(step));

    /// <summary>Whether this side of a step, or of the bonuses, has a reward. Some sides are empty.</summary>
    private bool HasRewardAt(int step, bool withPass)
        => step < road.steps.Length ? road.steps[step].GetSide(withPass).first.Any() : road.bonusPoints > 0 && GetReward(step, withPass).Any();

    /// <summary>Describes the rewards on the road to the client, and which of them were taken.</summary>
    public void Show(ChallengeItemTO record)
    {
        record.havePass = progress.hasPass;
        record.steps = [.. road.steps.Select((step, index) => Make(step.points, Show(index, withPass: false), Show(index, withPass: true)))];
        foreach (var (index, step) in record.steps.Index())
            (step.cargoFreeTaken, step.cargoPassTaken) = (progress.freeTaken.Contains(index), progress.passTaken.Contains(index));
        if (road.bonusPoints == 0) return;
        record.postStepReward = Make(road.bonusPoints, Cargoes.Of(context, road.bonus), Cargoes.Of(context, road.passBonus));
        var bonuses = Enumerable.Range(road.steps.Length, Math.Max(0, CountReached() - road.steps.Length)).ToArray();
        record.postStepCargoTaken = new()
        {
            cargoFreeRemainCount = road.bonus.Any() ? bonuses.Except(progress.freeTaken).Count() : 0,
            cargoPassRemainCount = road.passBonus.Any() ? bonuses.Except(progress.passTaken).Count() : 0,
        };
    }

    /// <summary>Describes the player's progress to the client.</summary>
    public void Show(ChallengesTO.ChallengeTO record)
    {
        var reached = CountReached();
        var before = GetPoints(reached - 1);
        record.points = progress.passPoints;
        record.pointsLevel = progress.passPoints - before;
        record.pointsLevelMax = GetPoints(reached) - before;
        record.level = reached;
        record.haveReward = HasReward();
        record.hasPass = progress.hasPass;
        record.freeTaken = [.. progress.freeTaken];
        record.passTaken = [.. progress.passTaken];
    }

    /// <summary>The reward on one side of a step. If it was taken, this is what the player got, not what they would get now.</summary>
    private CargoTO[] Show(int step, bool withPass)
    {
        var taken = withPass ? progress.passTaken : progress.freeTaken;
        if (!taken.Contains(step)) return Cargoes.Of(context, GetReward(step, withPass));
        var (first, again) = road.steps[step].GetSide(withPass);
        return Cargoes.Of(context, progress.GetRepeated(withPass).Contains(step) ? again : first, isTaken: true);
    }

    private static ChallengeItemTO.StepTO Make(int points, CargoTO[] free, CargoTO[] pass) => new()
    {
        points = points,
        free = free,
        pass = pass,
    };

    /// <summary>If a step has given its replacement reward, stores this, since it can't be determined later.</summary>
    private void Note(int step, bool withPass, Reward reward)
    {
        if (step < road.steps.Length && reward == road.steps[step].GetSide(withPass).again) progress.GetRepeated(withPass).Add(step);
    }

    private Reward GetReward(int step, bool withPass)
    {
        if (step >= road.steps.Length) return withPass ? road.passBonus : road.bonus;
        var (first, again) = road.steps[step].GetSide(withPass);
        return context.ChooseUseful(first, again);
    }
}

/// <summary>A player's progress on a road whose steps have two sides.</summary>
public class RoadProgress
{
    public int passPoints;
    public bool hasPass;
    public HashSet<int> freeTaken = [];
    public HashSet<int> passTaken = [];

    /// <summary>The indices of the steps where the player got the replacement reward, on the free side and on the side of the pass.</summary>
    public HashSet<int> freeRepeated = [], passRepeated = [];

    internal HashSet<int> GetRepeated(bool withPass) => withPass ? passRepeated : freeRepeated;
}
