using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Rewards;

/// <summary>One way to something that is missing.</summary>
internal sealed class ResourceSourceComponent : WindowComponent
{
    private readonly ImageComponent icon = new();
    private readonly TextComponent text = new();
    private readonly CostButtonComponent button = new();

    public ResourceSourceComponent()
    {
        layout = LineLayout.Row(Theme.gap);
        Add(icon.Size(Theme.iconSize, Theme.iconSize).Align(Align.Center));
        Add(text.Grow().Align(Align.Stretch, Align.Center));
        Add(button.MinWidth(Theme.buttonWidth).Align(Align.Center));
    }

    /// <param name="isFirst">Whether this is the first way, which is the one to take.</param>
    public void SetInfo(ResourceSource source, bool isFirst)
    {
        icon.picture = source.icon;
        text.SetText(() => Localization.Get(source.text, source.place ?? (object)source.amount, source.thing?.GetTitle()));
        button.SetInfo(source.price);
        button.goods = source.goods;
        button.SetText(source.button);
        button.active = source.hasPrice || !source.button.IsNone(); // some things only come with time
        button.kind = isFirst && !source.hasPrice ? ButtonKind.Next : ButtonKind.Quiet;
        button.SetCallback(() => source.lead(button));
    }
}
