using Server.People;

namespace Server.Economy;

/// <summary>How much gold things are worth for those who can't use them (any more). Kinds that aren't named always have a use.</summary>
public sealed class Worth : IKinds
{
    private readonly Dictionary<Type, int> kinds = [];

    Type IKinds.root => typeof(Belonging);

    /// <summary>The gold for something, or only for some pieces of it.</summary>
    public int GetGold(Belonging some, int? count = null) => kinds.GetValueOrDefault(some.GetType()) * (count ?? some.count);

    /// <summary>What people get today: gold instead of things that aren't built yet, and of what grows with them. All else stays.</summary>
    /// <param name="level">
    /// The gold that the next level costs whoever gets it: see <see cref="Heroes.GetNextPrice"/>. Without it nothing grows.
    /// </param>
    public Reward Today(Reward reward, int level = 0)
    {
        var waiting = reward.needs == null ? [] : reward.Where(some => some.WaitsFor() == reward.needs).ToArray();
        var shares = level == 0 ? [] : reward.OfType<LevelShare>().ToArray();
        if (waiting.Length + shares.Length == 0) return reward;
        var gold = new Gold { count = reward.CountOf<Gold>() + waiting.Sum(some => GetGold(some)) + shares.Sum(share => share.GetGold(level)) };
        return [gold, .. reward.Where(some => some is not Gold).Except(waiting).Except(shares)];
    }

    /// <summary>Behind a kind stands a number: the gold for one piece.</summary>
    Type IKinds.GetForm(Type kind) => typeof(int);

    void IKinds.Add(Type kind, object gold) => kinds[kind] = (int)gold;
}
