using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Shop;

/// <summary>One of several things of which the player chooses.</summary>
public sealed class ConstructorOfferItemComponent : ButtonComponent
{
    private const float PictureSize = 72, LowPicture = 50, Width = 112, SignSize = 32;

    private readonly TextComponent caption = new() { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 2, bestFit = true };
    private readonly ImageComponent picture = new(), second = new(), sign = new() { picture = "icon/check" };
    private readonly float step;
    private GameResource resource = null!;

    public ConstructorOfferItemComponent()
    {
        (kind, layout, padding) = (ButtonKind.Card, new LineLayout(true, 4), (8, 8, 8, 14));
        var side = WindowSystem.isLow ? LowPicture : PictureSize;
        step = side / 3;
        var place = Add(new Group().Size(side, side).Align(Align.Center));
        place.Add(picture);
        place.Add(second.Margin((step, step, 0, 0)));
        place.Add(sign.Size(SignSize, SignSize).Align(Align.End, Align.Start));
        Add(caption.Width(Width - 16));
    }

    public bool isSelected { get; private set; }

    public override string description => $"button \"{caption.text}\"";

    /// <param name="content">Several things are what the other choices have one by one.</param>
    public void SetInfo(CargoTO[] content, Action choose)
    {
        resource = GameResourcesManager.Get(content[0]);
        picture.picture = resource.GetIcon(IconSize.Large);
        second.active = content.Length > 1;
        picture.Margin(second.active ? (0, 0, step, step) : 0);
        if (second.active) second.picture = GameResourcesManager.Get(content[1]).GetIcon(IconSize.Large);
        var (title, amount) = (resource.GetTitle(), resource.GetCaption());
        if (second.active) caption.SetText("Offer|Together");
        else caption.SetValue(resource.isOne || amount == title ? title : $"{title}: {amount}");
        SetCallback(choose);
        SetSelectedState(false);
    }

    public void SetSelectedState(bool isSelected)
    {
        this.isSelected = sign.active = isSelected;
        SetColor(isSelected ? Color.Lerp(Theme.good, Theme.parchment, 0.4f) : null); // its name can be read there, too
    }

    /// <summary>Nothing more can be chosen once enough is.</summary>
    public void SetAvailableToSelectState(bool isAvailable)
    {
        SetSelectedState(false);
        SetColor(isAvailable ? null : Theme.disabled);
    }

    /// <summary>Whoever has chosen it reads what it is, and what can be in it.</summary>
    public void Explain() => Tips.Explain(this, new RewardTipComponent(resource));
}
