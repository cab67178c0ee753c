using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.Rewards;

public sealed partial class HeroInventoryDisassembleScreen
{
    private const float Width = 600, PictureRoom = 180, CardSize = 64;

    private readonly Group place = new() { layout = StackLayout.instance };
    private readonly TextComponent title = Centered(TextRole.Heading), rarity = Centered(TextRole.Strong), effect = Centered(TextRole.Body),
        story = Centered(TextRole.Small);
    private readonly ImageComponent card = new();
    private readonly MergeComponent merge = new();
    private readonly TakeApartComponent apart = new();

    private ButtonComponent close = null!;

    protected override void BuildLayout(Ui ui)
    {
        close = ui.NextButton("Common|Ok");
        ui.Popup(Width, place, title, rarity, card.Size(CardSize, CardSize).Align(Align.Center), effect, story, merge, apart, ui.Centered(close));
        ui.Module(new BackgroundCloseable());
    }

    private static TextComponent Centered(TextRole role) => new() { role = role, textAlign = TextAlign.Center };
}
