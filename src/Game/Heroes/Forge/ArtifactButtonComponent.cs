/*
 * Shows an artifact as a bare picture button; SetInfo supplies both the picture and the action for
 * a press.
 */
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Heroes;

/// <summary>An artifact that could come. A press tells what it does.</summary>
internal sealed class ArtifactButtonComponent : ButtonComponent
{
    private readonly GearPictureComponent picture;

    public ArtifactButtonComponent(float cellSize)
    {
        (kind, picture) = (ButtonKind.Bare, new GearPictureComponent(cellSize));
        Add(picture.Align(Stage.Windows.Align.Center));
    }

    public void SetInfo(ArtifactInfo artifact)
    {
        picture.SetInfo(artifact);
        // The callback holds this artifact, so a button that is used for another one needs SetInfo
        // again.
        SetCallback(() => WindowSystem.Show<HeroInventoryDisassembleScreen>(card => card.OnParametersPass(artifact)));
    }
}
