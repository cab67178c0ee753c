using KX;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Rewards;

/// <summary>Put into a part of a window, it lets what the player has won fly there.</summary>
public sealed class ResourceTargetHandler(ResourceEffectItem item = default) : Node
{
    public ResourceEffectItem item { get; set; } = item;

    /// <summary>Whether things find their way here by themselves. Else only what was sent here comes.</summary>
    public bool useInSearch { get; set; } = true;

    /// <summary>The middle of the part that holds it, on the stage.</summary>
    public Vector2 place => ((WindowObject)parent!).placeOnStage.center;

    /// <summary>Whether the part that holds it can be seen, as far as its own window is concerned.</summary>
    public bool isShown => isActiveInTree && FindUp<LayoutWindow>() is { isOnScreen: true };

    /// <summary>Whether a resource lands here. A counter without a number takes those of all heroes, events or activities.</summary>
    public bool Takes(ResourceEffectItem other) => item.type == other.type && (item.customId == 0 || item.customId == other.customId);
}
