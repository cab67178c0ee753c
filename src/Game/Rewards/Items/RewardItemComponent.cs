using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>A reward with its amount. A press takes the reward if it is ready, and explains it otherwise.</summary>
public sealed class RewardItemComponent : ButtonComponent
{
    private const float TakenAlpha = 0.45f, LockedAlpha = 0.8f, RarityShare = 0.55f;

    /// <summary>
    /// The minimum size for a second picture beside the amount. In smaller items, the amount would seem to belong to the second picture.
    /// </summary>
    private const float LargeSize = 56;

    private readonly PanelComponent slot = new(PanelKind.Hollow) { padding = 6 };
    private readonly ImageComponent picture = new(), mark = new(), sign = new(), extra = new();
    private readonly ProfileAvatarComponent portrait = new();
    private readonly TextComponent amount = new() { role = TextRole.Button, textAlign = TextAlign.Right, maxLines = 1, bestFit = true };
    private readonly TextComponent caption = new() { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 2, bestFit = true };

    private readonly bool isLarge;
    private RewardState? shown;

    /// <summary>Additional rewards. The first is shown as a small picture in front of the main reward, if there is room.</summary>
    private CargoTO[] more = [];

    /// <param name="size">The length of the slot's sides; 0 for the default.</param>
    /// <param name="hasCaption">Whether the name is shown below the slot.</param>
    public RewardItemComponent(float size = 0, bool hasCaption = false)
    {
        if (size <= 0) size = Theme.slotSize;
        isLarge = size >= LargeSize;
        kind = ButtonKind.Bare;
        layout = LineLayout.Column(4);
        padding = 0;
        var place = Add(new Group().Size(size, size).Align(Align.Center));
        place.Add(slot);
        slot.Add(picture.Margin((0, 0, 0, size / 8)));
        slot.Add(portrait);
        slot.Add(mark.Size(size * 0.36f, size * 0.36f).Align(Align.Start, Align.Start));
        slot.Add(extra.Size(size * 0.5f, size * 0.5f).Align(Align.Start, Align.End));
        slot.Add(amount.Height(size * 0.42f).Align(Align.Stretch, Align.End));
        // outside the slot, whose padding would move the sign away from the corner
        place.Add(sign.Size(size * 0.42f, size * 0.42f).Align(Align.End, Align.Start));
        if (hasCaption) Add(caption.Width(size * 1.35f).Align(Align.Center));
    }

    public CargoTO? cargo { get; private set; }

    /// <summary>Called after a press has explained the reward, instead of taking it.</summary>
    public Action? onExplained { get; set; }

    /// <summary>The league that the player must reach to get the reward. The contents of chests depend on it.</summary>
    public int league { get; set; }

    /// <summary>Whether the small icon in the upper left corner of the picture is hidden.</summary>
    public bool isPlain { get; init; }

    /// <summary>A small icon in the upper right corner, for example for what has earned the reward. Locks and ticks take its place.</summary>
    public PictureId origin { get; init; }

    /// <summary>Whether a press takes the reward.</summary>
    public bool isReady => shown == RewardState.Ready;

    /// <inheritdoc cref="SetInfo(CargoTO[], RewardState, Action?)"/>
    public void SetInfo(CargoTO cargo, RewardState state = RewardState.Shown, Action? onTake = null) => SetInfo([cargo], state, onTake);

    /// <param name="things">The reward, followed by additional ones.</param>
    /// <param name="onTake">Called by a press if the reward is ready.</param>
    public void SetInfo(CargoTO[] things, RewardState state = RewardState.Shown, Action? onTake = null)
    {
        (cargo, more) = (things[0], things[1..]);
        Write();
        isGift = state == RewardState.Ready;
        SetCallback(isGift && onTake != null ? onTake : Explain);
        sign.picture = state switch { RewardState.Taken => "icon/check", RewardState.Locked or RewardState.Offered => "icon/lock", _ => origin };
        slot.color = state switch { RewardState.Ready => Theme.good, RewardState.Next => Theme.parchment, _ => FindColor(cargo) };
        picture.alpha = portrait.alpha = mark.alpha = extra.alpha = amount.alpha = state switch
        {
            RewardState.Taken => TakenAlpha,
            RewardState.Locked => LockedAlpha,
            _ => 1
        };
        if (state != shown) Greet(state);
        shown = state;
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        if (shown is { } state) Greet(state);
    }

    /// <summary>Lets a ready reward hop, and animates the tick of a reward that was just taken.</summary>
    private void Greet(RewardState state)
    {
        if (state == RewardState.Ready) slot.motion.Hop();
        else if (state == RewardState.Taken && shown == RewardState.Ready) sign.motion.Appear();
    }

    private void Write()
    {
        var resource = GameResourcesManager.Get(cargo!);
        picture.picture = resource.GetIcon(IconSize.Large);
        picture.active = !cargo!.IsLook();
        portrait.active = cargo!.IsLook();
        if (portrait.active) portrait.TryOn(cargo!);
        mark.picture = CraftManager.IsNew(cargo!) ? "icon/new" : resource.GetMark();
        mark.active = !isPlain;
        extra.picture = more is [var other, ..] ? GameResourcesManager.Get(other).GetIcon()
            : FindWearer(resource.subject as HeroInventoryItemInfo)?.GetLook().GetIconResource(IconSize.Small) ?? default;
        amount.SetText(() => resource.GetCaption());
        amount.active = CraftManager.IsGiftHasAmount((GiftType)cargo!.type) && !resource.isOne;
        extra.active = resource.type != GiftType.Hero && (isLarge || !amount.active); // a hero's face isn't covered
        caption.SetText(resource.GetTitle);
        purpose = resource.DescribeWithName;
    }

    /// <summary>The first of the player's heroes for whom the gear is reserved; null if there is none.</summary>
    private static HeroInfo? FindWearer(HeroInventoryItemInfo? gear)
        => gear?.heroClientIds.Select(HeroesManager.GetInfo).OfType<HeroInfo>().FirstOrDefault(HeroesManager.HasJoined);

    /// <summary>The colour of the slot, which shows the rarity of the reward; null if it has none.</summary>
    private static Color? FindColor(CargoTO cargo)
    {
        Color? color = GameResourcesManager.Get(cargo).subject switch
        {
            HeroInventoryItemInfo gear => GearPictureComponent.GetColor(gear.rarity),
            HeroInfo hero => (GiftType)cargo.type == GiftType.Hero ? LookRarityComponent.Find(hero.GetLook())?.color : null,
            var look => LookRarityComponent.Find(look)?.color,
        };
        return color is { } rarity ? Color.Lerp(Theme.hollow, rarity, RarityShare) : null;
    }

    private void Explain()
    {
        Tips.Explain(this, new RewardTipComponent(GameResourcesManager.Get(cargo!), more, league: league));
        onExplained?.Invoke();
    }
}

public enum RewardState
{
    /// <summary>The reward is only displayed.</summary>
    Shown,

    /// <summary>The player hasn't reached the reward yet.</summary>
    Far,

    /// <summary>The player will reach this reward next.</summary>
    Next,

    /// <summary>A press takes the reward.</summary>
    Ready,
    Taken,

    /// <summary>The player can't get the reward now, for example because it requires the purchase of a pass.</summary>
    Locked,

    /// <summary>The player has reached the reward, but can take it only after a purchase.</summary>
    Offered,
}
