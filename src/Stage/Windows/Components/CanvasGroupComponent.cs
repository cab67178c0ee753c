namespace Stage.Windows.Components;

/// <summary>Parts that fade together and can be closed to all presses together.</summary>
public class CanvasGroupComponent : WindowComponent
{
    public bool interactable { get; set; } = true;

    public override bool takesPointer => !interactable;

    /// <summary>Takes the presses in place of its parts, so that nothing behind gets them either.</summary>
    protected override bool partsTakePointer => interactable;
}
