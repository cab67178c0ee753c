using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Library;

/// <summary>Shows an object on a stage, with its name and description. Buttons below select another object.</summary>
internal sealed class ShowcaseComponent : WindowComponent
{
    private const float MinStageSize = 150, ItemSize = 52;

    private readonly TextComponent title = new() { role = TextRole.Strong, textAlign = TextAlign.Center };
    private readonly TextComponent text = new() { role = TextRole.Small, textAlign = TextAlign.Center, color = Theme.ink };
    private readonly IDatabaseItemInfo[] things;
    private readonly Func<int, (string title, string text)> show;
    private readonly Group choice = new() { layout = new GridLayout(ItemSize, 4) };
    private int shown;

    /// <param name="show">Shows an object on the stage, and returns its name and description.</param>
    public ShowcaseComponent(WindowComponent stage, IDatabaseItemInfo[] things, Func<int, (string title, string text)> show)
    {
        (this.things, this.show) = (things, show);
        layout = LineLayout.Column(4);
        Add(stage.MinHeight(MinStageSize).Grow());
        Add(title);
        Add(text);
        Add(choice);
        for (var i = 0; i < things.Length; i++) AddItem(i);
        Show(0);
    }

    private void AddItem(int index)
    {
        var item = choice.Add(new ButtonComponent { kind = ButtonKind.Bare, padding = 2 }.MinWidth(ItemSize).MinHeight(ItemSize));
        item.icon.Size(ItemSize - 4, ItemSize - 4);
        item.SetIcon(things[index].GetIconResource(IconSize.Normal));
        item.SetCallback(() => Show(index));
    }

    private void Show(int index)
    {
        shown = index;
        var words = show(index);
        title.SetValue(words.title);
        text.SetValue(words.text);
    }

    /// <summary>Highlights the button of the selected object.</summary>
    protected override void Draw(Painter painter)
    {
        if (choice.Children[shown] is not WindowObject item) return;
        var bounds = item.rect;
        painter.Fill(bounds with { x = choice.position.x + item.position.x, y = choice.position.y + item.position.y }, Theme.accent,
            Theme.slotRadius);
    }
}
