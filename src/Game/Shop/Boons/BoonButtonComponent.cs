using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Views;

namespace VL2.Shop.Boons;

/// <summary>The button of a boon in the main menu. A press opens the boon's description.</summary>
internal sealed class BoonButtonComponent : ButtonComponent
{
    public const float Width = 92;

    private const float FigureSize = 72;

    private readonly Boon boon;
    private readonly CountdownComponent time = new() { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly TextComponent title = new() { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly TextComponent word = new() { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };

    public BoonButtonComponent(Boon boon)
    {
        this.boon = boon;
        meaning = boon.title;
        purpose = () => (boon.title, boon.Describe());
        kind = ButtonKind.Bare;
        layout = LineLayout.Column(0);
        padding = 0;
        Add(new HeroFigure { picture = boon.figure }.Size(FigureSize, FigureSize).Align(Align.Center));
        Add(title.Width(Width)).SetText(boon.title);
        Add(time.Width(Width));
        Add(word.Width(Width));
        time.SetTime(() => boon.secondsLeft, onEnd: Refresh);
        SetCallback(() => BoonScreen.Open(boon));
        this.Follow(Refresh, CallbackEventType.PremiumChanged, CallbackEventType.MinesChanged, CallbackEventType.ShopChanged,
            CallbackEventType.CargoesChanged, CallbackEventType.FeaturesChanged, CallbackEventType.BinDataChanged);
    }

    public override string? description => $"button \"{Localization.Get(boon.title)}\"";

    private void Refresh()
    {
        active = boon.isInMainMenu;
        time.active = boon.take == null;
        word.active = !time.active;
        title.active = !boon.isRunning; // the name is only needed while the player doesn't have the boon
        word.SetText(boon.isRunning ? "Boon|Take" : "Common|Free");
    }
}
