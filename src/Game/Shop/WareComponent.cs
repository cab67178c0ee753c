using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Shop;

/// <summary>One thing as it stands on a counter, as large as its place allows. A press explains it.</summary>
internal sealed class WareComponent : ButtonComponent
{
    private const float Least = 80, Largest = 230, MarkSize = 34;

    private readonly ImageComponent picture = new(), mark = new();
    private readonly CardComponent card = new();
    private readonly ProfileAvatarComponent portrait = new();
    private readonly TextComponent amount = new() { role = TextRole.Title, textAlign = TextAlign.Right, maxLines = 1 };
    private readonly TextComponent caption = new() { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private CargoTO? cargo;

    public WareComponent()
    {
        (kind, layout, padding) = (ButtonKind.Bare, new LineLayout(true, 0, Align.End), 0);
        var place = Add(new Group().MinHeight(Least).MaxHeight(Largest).Grow());
        place.Add(picture);
        place.Add(card);
        place.Add(portrait);
        var number = place.Add(new Group { layout = new LineLayout(false, 0) }.Align(Align.End, Align.End));
        number.Add(mark.Size(MarkSize, MarkSize).Align(Align.Center));
        number.Add(amount);
        Add(caption);
        SetCallback(() => Tips.Explain(this, new RewardTipComponent(GameResourcesManager.Get(cargo!))));
    }

    public void SetInfo(CargoTO cargo, bool isThere)
    {
        this.cargo = cargo;
        Write();
        picture.look = isThere ? Look.Normal : Look.Grey;
    }

    /// <summary>A card looks good in any size, so it needn't ask for more than others.</summary>
    public override Vector2 Measure(Vector2 available) => new(Least, Least + (caption.active ? caption.Measure(available).y : 0));

    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        if (cargo != null) Write();
    }

    private void Write()
    {
        var resource = GameResourcesManager.Get(cargo!);
        var shown = cargo!.card is { skillId: > 0 and var id } && SkillsManager.GetSkill(id) is { } skill ? DeckCard.Of(skill) : null;
        if (shown != null) card.SetInfo(shown, CardState.Of(SocialUtils.player.skills.GetSkillById(shown.clientId)));
        (card.active, portrait.active, caption.active) = (shown != null, cargo.IsLook(), shown == null);
        picture.active = !card.active && !portrait.active;
        if (portrait.active) portrait.TryOn(cargo);
        picture.picture = resource.GetIcon(IconSize.Large);
        mark.picture = shown == null ? resource.GetMark() : default;
        mark.active = !mark.picture.isEmpty;
        amount.SetValue(resource.GetCaption());
        amount.active = CraftManager.IsGiftHasAmount((GiftType)cargo.type) && !resource.isOne;
        caption.SetValue(resource.GetTitle());
    }
}
