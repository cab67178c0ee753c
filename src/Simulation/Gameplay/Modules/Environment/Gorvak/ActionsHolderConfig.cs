using VL2.Managers;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>A phase of the giant's script. Its actions take turns until the next phase begins.</summary>
public sealed class ActionsHolderConfig
{
    /// <summary>In seconds since the match began.</summary>
    public float startsFrom;

    /// <summary>Before the first action, in seconds.</summary>
    public float holderActivationDelay;

    /// <summary>Only for these difficulties; without any for all.</summary>
    public AIComplexity[] activeComplexities = [];
    public GorvakAction[] actions = [];

    /// <summary>He does it all with half an eye.</summary>
    public bool isSleepy;

    internal bool IsFor(AIComplexity complexity)
        => activeComplexities.Length == 0 || activeComplexities.Contains(AIComplexity.Any) || activeComplexities.Contains(complexity);
}
