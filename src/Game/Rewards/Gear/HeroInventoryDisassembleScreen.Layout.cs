using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.Rewards;

public sealed partial class HeroInventoryDisassembleScreen
{
    private const float Width = 640, PictureRoom = 170, CardSize = 64;

    private readonly Group place = new() { layout = StackLayout.instance };
    private readonly TextComponent title = new() { role = TextRole.Heading }, rarity = new() { role = TextRole.Strong }, effect = new(),
        story = new() { role = TextRole.Small };
    private readonly ImageComponent card = new();
    private readonly GearNeedsComponent needs = new();
    private readonly MergeComponent merge = new();
    private readonly TakeApartComponent apart = new();

    private ButtonComponent move = null!, close = null!;

    protected override void BuildLayout(Ui ui)
    {
        move = ui.Button(default);
        close = ui.NextButton("Common|Ok");
        var words = ui.Column(title, rarity, card.Size(CardSize, CardSize).Align(Align.Start), effect, story);
        ui.Popup(Width, ui.Row(place.Width(PictureRoom), words.Grow()), needs, merge, apart, ui.Centered(move, close));
        ui.Module(new BackgroundCloseable());
    }
}
