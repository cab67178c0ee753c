using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Learning;

/// <summary>A skill of a tree that can be learned. It always tells how things stand with the player now.</summary>
public abstract class PassiveSkillNode(IDatabaseItemInfo info, PassiveSkillStrength strength) : GraphNode<PassiveSkillNode>
{
    public IDatabaseItemInfo info { get; } = info;
    public PassiveSkillStrength strength { get; } = strength;

    public abstract int level { get; }
    public abstract int maxLevel { get; }

    /// <summary>The level that can be learned here, also when the player has it already.</summary>
    public abstract int nextLevel { get; }

    /// <summary>The price of <see cref="nextLevel"/>.</summary>
    public abstract CostTO[] cost { get; }

    /// <summary>Whether all is learned that there is to learn here.</summary>
    public bool isComplete => level >= nextLevel;

    /// <summary>Whether the player has come so far that they may learn the skill.</summary>
    public abstract bool isUnlocked { get; }

    /// <summary>Whether the player can learn the skill right now.</summary>
    public bool isAffordable => isUnlocked && !isComplete && SocialUtils.player.CanSpend(cost);

    /// <summary>Says what the skill does, in numbers, what the next level makes of them, and where it works.</summary>
    public string Describe()
    {
        var text = info.GetDescription();
        var words = isComplete ? DataText.Write(text, GetParts(level))
            : nextLevel == 1 ? DataText.Write(text, GetParts(1)) : DataText.Write(text, GetParts(nextLevel - 1), GetParts(nextLevel));
        return $"{words}\n{DescribeUse()}";
    }

    /// <summary>Says what the player has to do first.</summary>
    public abstract string DescribeLock();

    /// <summary>Says where the skill grows on when all is learned here; null if there is no more of it.</summary>
    public virtual string? DescribeNext() => null;

    /// <param name="button">The button that has the price.</param>
    public abstract void Learn(CostButtonComponent button, Action<bool> onEnd);

    /// <summary>Says with whom and where the skill works: several have the same name in the trees of heroes and in the player's own.</summary>
    protected abstract string DescribeUse();

    /// <summary>The records in which the numbers of this level stand.</summary>
    protected abstract IReadOnlyCollection<object> GetParts(int level);
}
