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

/// <summary>A single thing for sale in a large picture. A press explains it.</summary>
internal sealed class ProductItemComponent : ButtonComponent
{
    private const float MinSize = 80, Largest = 168, MarkSize = 34, RarityAlpha = 0.7f;

    /// <summary>The maximum height of a card. Cards may be higher than other things, because they are narrow.</summary>
    private const float MaxCardHeight = 200;

    private readonly StandingImageComponent picture = new();
    private readonly ImageComponent mark = new();
    private readonly CardComponent card = new();
    private readonly ProfileAvatarComponent portrait = new();
    private readonly TextComponent amount = new() { role = TextRole.Title, textAlign = TextAlign.Right, maxLines = 1 };
    private readonly Group number = new() { layout = LineLayout.Row(0) };
    private CargoTO? cargo;
    private CargoTO[] more = [];

    /// <summary>The colour of a disc behind gear; null for other things.</summary>
    private Color? rarity;

    public ProductItemComponent()
    {
        kind = ButtonKind.Bare;
        padding = 0;
        foreach (var part in (WindowObject[])[picture, card, portrait, number]) Add(part);
        number.Add(mark.Size(MarkSize, MarkSize).Align(Align.Center));
        number.Add(amount);
        SetCallback(() => Tips.Explain(this, new RewardTipComponent(GameResourcesManager.Get(cargo!), more)));
    }

    /// <summary>Whether a card is shown that is large enough to display its name.</summary>
    public bool showsName => active && card is { active: true, isTitled: true };

    /// <summary>The height of the amount at the lower edge. The bonus of a product is placed above it.</summary>
    public float numberHeight => number.Measure(Vector2.one * float.PositiveInfinity).y;

    public string title => GameResourcesManager.Get(cargo!).GetTitle();

    /// <param name="bonus">An additional reward to mention in the tooltip.</param>
    public void SetInfo(CargoTO cargo, bool isAvailable, CargoTO? bonus = null)
    {
        (this.cargo, more) = (cargo, bonus == null ? [] : [bonus]);
        Write();
        picture.colorMode = isAvailable ? ColorMode.Normal : ColorMode.Grey;
    }

    /// <summary>Requests little room, because all contents can be scaled.</summary>
    public override Vector2 Measure(Vector2 available) => new(MinSize, MinSize);

    /// <summary>Aligns everything with the lower edge.</summary>
    protected override void ArrangeParts()
    {
        var side = MathF.Min(Largest, MathF.Min(size.x, size.y));
        foreach (var part in (WindowObject[])[picture, portrait]) part.Arrange(new((size.x - side) / 2, size.y - side, side, side));
        var height = MathF.Min(MaxCardHeight, MathF.Min(size.y, size.x / CardComponent.Aspect));
        card.Arrange(new(0, size.y - height, size.x, height));
        var space = number.Measure(size);
        number.Arrange(new(size.x - space.x, size.y - space.y, space.x, space.y));
    }

    protected override void Draw(Painter painter)
    {
        base.Draw(painter);
        if (card.active) painter.DrawShadow(new Vector2(size.x / 2, size.y), card.size.y * CardComponent.Aspect);
        else if (portrait.active) painter.DrawShadow(new Vector2(size.x / 2, size.y), portrait.size.x * 0.6f);
        if (rarity is not { } color) return;
        var (at, side) = (picture.position, picture.size.x);
        painter.Fill(new Rect(at.x, at.y, side, side), color.WithAlpha(RarityAlpha), side / 2);
    }

    private void Write()
    {
        var resource = GameResourcesManager.Get(cargo!);
        var shown = cargo!.card is { skillId: > 0 and var id } && SkillsManager.GetSkill(id) is { } skill ? DeckCard.Of(skill) : null;
        if (shown != null) card.SetInfo(shown, CardState.Of(SocialUtils.player.skills.GetSkillById(shown.clientId)));
        card.active = shown != null;
        portrait.active = cargo.IsLook();
        picture.active = !card.active && !portrait.active;
        if (cargo.type == (int)GiftType.Border) portrait.SetEmpty(AvatarsManager.GetBorder(CraftManager.GetGiftId(cargo))!);
        else if (portrait.active) portrait.TryOn(cargo);
        picture.picture = resource.GetIcon(IconSize.Large);
        purpose = resource.DescribeWithName;
        rarity = resource.subject is HeroInventoryItemInfo gear ? GearPictureComponent.GetColor(gear.rarity) : null;
        // cards show their own mark, and heroes need no "new" icon, because all heroes for sale are new
        mark.picture = shown != null ? default : resource.subject is not HeroInfo && CraftManager.IsNew(cargo) ? "icon/new" : resource.GetMark();
        mark.active = !mark.picture.isEmpty;
        amount.SetText(() => resource.GetCaption());
        amount.active = CraftManager.IsGiftHasAmount((GiftType)cargo.type) && !resource.isOne;
    }
}

/// <summary>A look for sale: a hero, soldiers or a building. The animation runs only while the look is visible.</summary>
internal sealed class ProductSkinComponent : WindowComponent
{
    private const float Width = 190, MinSize = 110, ShadowWidth = 0.8f;

    /// <summary>The empty space below a meadow in its picture, as a share of the height.</summary>
    private const float BelowLand = 0.09f;

    private readonly SkinStageComponent stage = new();
    private readonly LookRarityComponent rarity = new();
    private bool isLand;

    public ProductSkinComponent()
    {
        Add(stage);
        Add(rarity);
    }

    public void SetInfo(ProfileSkin skin)
    {
        isLand = skin.type != SkinsType.Heroes;
        stage.SetInfo(skin);
        rarity.SetInfo(skin.info);
    }

    public override Vector2 Measure(Vector2 available) => new(MathF.Min(Width, available.x), MinSize);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        stage.active = FindInParents<ScrollComponent>() is not { } shelf || shelf.SideOf(this) == NavigationSide.None;
    }

    protected override void Draw(Painter painter)
        => painter.DrawShadow(new Vector2(size.x / 2, size.y), MathF.Min(size.x, size.y) * ShadowWidth);

    protected override void ArrangeParts()
    {
        stage.Arrange(new(0, isLand ? size.y * BelowLand : 0, size.x, size.y));
        var sign = rarity.Measure(size);
        rarity.Arrange(new((size.x - sign.x) / 2, size.y - sign.y, sign.x, sign.y)); // at the lower edge, so that a hero's face stays visible
    }
}
