using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Learning;

/// <summary>A skill in a tree, with the player's current progress.</summary>
public abstract class PassiveSkillNode(IDatabaseItemInfo info, PassiveSkillStrength strength) : GraphNode<PassiveSkillNode>
{
    public IDatabaseItemInfo info { get; } = info;
    public PassiveSkillStrength strength { get; } = strength;

    public abstract int level { get; }
    public abstract int maxLevel { get; }

    /// <summary>The level that the player can learn next at this node. If the node is complete, this is the node's highest level.</summary>
    public abstract int nextLevel { get; }

    /// <summary>The price of <see cref="nextLevel"/>.</summary>
    public abstract CostTO[] cost { get; }

    /// <summary>Whether all levels of this node are learned.</summary>
    public bool isComplete => level >= nextLevel;

    /// <summary>Whether the player has fulfilled the requirements for this skill.</summary>
    public abstract bool isUnlocked { get; }

    /// <summary>Whether the player can learn the skill right now.</summary>
    public bool isAffordable => isUnlocked && !isComplete && SocialUtils.player.CanSpend(cost);

    /// <summary>Describes the skill's effect, and with which heroes and in which matches it works.</summary>
    public string Describe()
    {
        var text = info.GetDescription();
        var words = isComplete ? TextPlaceholders.Write(text, GetParts(level))
            : nextLevel == 1 ? TextPlaceholders.Write(text, GetParts(1)) : TextPlaceholders.Write(text, GetParts(nextLevel - 1), GetParts(nextLevel));
        return $"{words}\n{DescribeUse()}";
    }

    /// <summary>Returns what the player has to do to unlock the skill.</summary>
    public abstract string DescribeLock();

    /// <summary>For a complete node, returns a text that says where the next level can be learned; null if there is no next level.</summary>
    public virtual string? DescribeNext() => null;

    /// <param name="button">The button that shows the price.</param>
    public abstract void Learn(CostButtonComponent button, Action<bool> onEnd);

    /// <summary>
    /// Returns a text that says with which heroes and in which matches the skill works. It distinguishes skills with the same name in different
    /// trees.
    /// </summary>
    protected abstract string DescribeUse();

    /// <summary>Returns the records whose values are inserted into the description of a level.</summary>
    protected abstract IReadOnlyCollection<object> GetParts(int level);
}
