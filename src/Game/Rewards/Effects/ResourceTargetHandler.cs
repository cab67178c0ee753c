using KX;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Rewards;

/// <summary>Put into a part of a window, it lets what the player has won fly there.</summary>
public sealed class ResourceTargetHandler(ResourceEffectItem item = default) : Node
{
    public ResourceEffectItem item { get; set; } = item;

    /// <summary>Otherwise only those come here who have been told of it.</summary>
    public bool useInSearch { get; set; } = true;

    /// <summary>In the middle of its part, on the stage.</summary>
    public Vector2 place => ((WindowObject)parent!).placeOnStage.center;

    /// <summary>Whether its part can be seen, as far as its own window is concerned.</summary>
    public bool isShown => isActiveInTree && FindUp<LayoutWindow>() is { isOnScreen: true };

    /// <summary>Counters without an id take things of all.</summary>
    public bool Takes(ResourceEffectItem other) => item.type == other.type && (item.customId == 0 || item.customId == other.customId);
}
