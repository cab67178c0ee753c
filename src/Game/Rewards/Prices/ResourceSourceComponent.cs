using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Rewards;

/// <summary>One source of a missing resource or look.</summary>
internal sealed class ResourceSourceComponent : WindowComponent
{
    private readonly ImageComponent icon = new();

    /// <summary>A chest for sale, shown instead of the icon. A press lists its possible contents.</summary>
    private readonly ButtonComponent chest = new() { kind = ButtonKind.Bare, padding = 0 };

    /// <summary>All goods if there are several, otherwise the rewards of a pass.</summary>
    private readonly ListComponent things = new() { template = MakeItem, layout = new FlowLayout(4, isCentered: false) };
    private readonly TextComponent text = new();
    private readonly CostButtonComponent button = new();

    public ResourceSourceComponent()
    {
        layout = LineLayout.Row(Theme.gap);
        Add(icon.Size(Theme.iconSize, Theme.iconSize).Align(Align.Center));
        Add(chest.MinWidth(Theme.iconSize).MinHeight(Theme.iconSize).Align(Align.Center));
        var texts = Add(new Group { layout = LineLayout.Column(4) }.Grow().Align(Align.Stretch, Align.Center));
        texts.Add(text);
        texts.Add(things.Align(Align.Start));
        Add(button.MinWidth(Theme.buttonWidth).Align(Align.Center));
    }

    /// <param name="isFirst">Whether this is the first source in its list. If it is free, its button is highlighted.</param>
    public void SetInfo(ResourceSource source, bool isFirst)
    {
        chest.active = source is { goods: [_], thing.subject: ChestInfo };
        icon.active = !chest.active;
        icon.picture = source.icon;
        if (chest.active) chest.SetIcon(source.thing!.GetIcon());
        chest.SetCallback(() => Tips.Explain(chest, new RewardTipComponent(source.thing!)));
        var (now, later) = source.goods is [_, _, ..] ? (source.goods, []) : source.rewards;
        things.active = now.Length + later.Length > 0;
        things.Fill<RewardItemComponent>(now.Length + later.Length, (item, index) =>
        {
            if (index < now.Length) item.SetInfo(now[index]);
            else item.SetInfo(later[index - now.Length], RewardState.Locked);
        });
        text.SetText(() => Localization.Get(source.text, source.place ?? (object)source.amount, source.detail?.Invoke() ?? source.thing?.GetTitle()));
        button.SetInfo(source.price);
        button.goods = source.goods;
        button.SetText(source.button);
        button.active = source.hasPrice || !source.button.IsNone(); // no button if the player can only wait
        button.kind = isFirst && !source.hasPrice ? ButtonKind.Next : ButtonKind.Quiet;
        button.SetCallback(() => source.lead(button));
    }

    /// <summary>Creates an item that can be as small as the icon, without the usual minimum size of buttons.</summary>
    private static RewardItemComponent MakeItem()
    {
        var item = new RewardItemComponent(Theme.iconSize);
        item.box.minimum = default;
        return item;
    }
}
