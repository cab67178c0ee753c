using Stage.Drawing;
using Stage.Scene;

namespace VL2.Extensions;

/// <summary>Switches the look of a group of pictures: a locked card or an offer out of reach turns grey as a whole.</summary>
public struct UIMaterialSetter
{
    public IGraphic[]? graphicsComponents;

    /// <summary>Takes the component and everything below it, hidden parts included.</summary>
    public void Collect(Node component) => graphicsComponents = [.. component.FindAllDown<IGraphic>()];

    public readonly void EnableMaterial(bool state)
    {
        foreach (var graphic in graphicsComponents ?? []) graphic.look = state ? Look.Grey : Look.Normal;
    }
}
