using VL2.Managers;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>A phase of the giant's script. Its actions take turns until the next phase begins.</summary>
public sealed class ActionsHolderConfig
{
    /// <summary>When the phase begins, in seconds of the match.</summary>
    public float startsFrom;

    /// <summary>The seconds before the first action.</summary>
    public float holderActivationDelay;

    /// <summary>The difficulties that have this phase; without any all have it.</summary>
    public AIComplexity[] activeComplexities = [];
    public GorvakAction[] actions = [];

    /// <summary>Whether he does it all with half an eye.</summary>
    public bool isSleepy;

    internal bool IsFor(AIComplexity complexity)
        => activeComplexities.Length == 0 || activeComplexities.Contains(AIComplexity.Any) || activeComplexities.Contains(complexity);
}
