using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Rewards;

/// <summary>A closed chest, which waits to be opened.</summary>
internal sealed class StepChestComponent : RevealStep
{
    private const float PictureSize = 260;

    private readonly ChestInfo chest;
    private readonly ImageComponent picture = new();
    private bool isOpen;

    public StepChestComponent(ChestInfo chest)
    {
        this.chest = chest;
        layout = new LineLayout(true, Theme.gap, Stage.Windows.Align.Center);
        Add(new TextComponent { role = TextRole.Title, textAlign = TextAlign.Center }).SetText(chest.GetTitle());
        Add(picture.Size(PictureSize, PictureSize).Align(Stage.Windows.Align.Center)).picture = chest.iconResource;
    }

    public override int thingCount => 0;
    public override bool isOver => isOpen && isThere;

    protected override float length => 0.5f;

    public override bool LeadOn()
    {
        if (isOpen) return true;
        (isOpen, time, picture.picture) = (true, 0, chest.openedIconResource);
        picture.motion.Hop();
        Sound.Play("reward");
        return false;
    }
}
