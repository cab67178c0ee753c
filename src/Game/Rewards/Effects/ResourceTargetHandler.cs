using KX;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Rewards;

/// <summary>Marks its parent component as a target to which resources can fly.</summary>
public sealed class ResourceTargetHandler(ResourceEffectItem item = default) : Node
{
    public ResourceEffectItem item { get; set; } = item;

    /// <summary>Whether the target is found automatically. Otherwise only resources that are sent to it explicitly land here.</summary>
    public bool useInSearch { get; set; } = true;

    /// <summary>The centre of the parent component in stage coordinates.</summary>
    public Vector2 place => ((WindowObject)parent!).placeOnStage.center;

    /// <summary>Whether both the parent component and its window are visible.</summary>
    public bool isShown => isActiveInTree && FindInParents<LayoutWindow>() is { isOnScreen: true };

    /// <summary>Whether the target accepts a resource. Without a custom id, it accepts all resources of its type.</summary>
    public bool Takes(ResourceEffectItem other) => item.type == other.type && (item.customId == 0 || item.customId == other.customId);
}
