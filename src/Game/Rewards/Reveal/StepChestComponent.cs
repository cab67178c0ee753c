using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Rewards;

/// <summary>Closed chests, which wait to be opened, all with one press.</summary>
internal sealed class StepChestComponent : RevealStep
{
    private readonly ChestsComponent chests;
    private readonly ButtonComponent openButton = new() { kind = ButtonKind.Next, sound = default };
    private float openedAt = float.PositiveInfinity;

    public StepChestComponent(ChestInfo[] infos, ChestsComponent chests, Action onOpen)
    {
        this.chests = chests;
        (layout, padding) = (new LineLayout(true, Theme.gap), Theme.screenMargin);
        Add(new Group().Grow());
        var title = Add(new TextComponent { role = TextRole.Title, textAlign = TextAlign.Center, maxLines = 1, bestFit = true });
        if (infos.Length == 1) title.SetText(infos[0].GetTitle());
        else title.SetText("Reveal|Chests", infos.Length);
        Add(new Group().Grow(6));
        Add(openButton.MinWidth(Theme.buttonWidth).Align(Stage.Windows.Align.Center)).SetText("Reveal|Open");
        openButton.SetCallback(onOpen);
    }

    public override int thingCount => 0;
    public override bool isOver => time >= openedAt + chests.openTime;

    protected override float length => 0;

    /// <summary>Enter opens it without a search.</summary>
    public override void OnShowBegin()
    {
        base.OnShowBegin();
        WindowSystem.Select(openButton);
    }

    public override bool LeadOn()
    {
        if (openedAt <= time) return true; // who can't wait doesn't have to
        openedAt = time;
        openButton.SetShown(false);
        chests.Open();
        return false;
    }
}
