using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>Equal pieces in the storage, shown as one button.</summary>
internal sealed class StoredGearComponent : ButtonComponent
{
    public const float Width = 116;
    private const float Height = 118, LargestCell = 70, Room = 88, SignSize = 26, PortraitSize = 34, EmptyAlpha = 0.3f;

    private readonly DraggedGearComponent draggedGear;
    private readonly Group place = new Group().Height(Room);
    private readonly Group frame = new();
    private readonly TextComponent amount = new() { role = TextRole.Badge };
    private readonly TextComponent level = new() { role = TextRole.Badge, maxLines = 1, bestFit = true };
    private readonly ImageComponent sign = new(), owner = new(), merge = new() { picture = "sign/upgrade" };
    private GearPictureComponent? picture;
    private bool canWear;

    public StoredGearComponent(DraggedGearComponent draggedGear)
    {
        this.draggedGear = draggedGear;
        kind = ButtonKind.Card;
        layout = LineLayout.Column(0);
        padding = (8, 8, 8, 12);
        this.Height(Height).Align(Align.Stretch, Align.Start);
        Add(place);
        place.Add(frame);
        place.Add(sign.Size(SignSize, SignSize).Align(Align.Start, Align.Start));
        place.Add(owner.Size(PortraitSize, PortraitSize).Align(Align.Start, Align.Start));
        place.Add(merge.Size(SignSize, SignSize).Align(Align.End, Align.Start));
        place.Add(level.Align(Align.Center, Align.Start));
        place.Add(amount.Align(Align.End, Align.End));
    }

    public override string description => $"button \"{item?.name}\" {amount.text}";

    public HeroInventoryItemInfo? item { get; private set; }

    public void SetInfo(ProfileHero hero, HeroInventoryItemInfo item, int count)
    {
        this.item = item;
        if (picture != null) frame.RemovePart(picture);
        picture = frame.AddPart(GearPictureComponent.Fit(item, Room, LargestCell).Align(Align.Center));
        SetAmount(count);
        canWear = HeroInventoryManager.CanWear(hero, item);
        sign.picture = canWear && SocialUtils.player.userStorage.GetNewCount(item.clientId) > 0 ? "icon/new" : default;
        merge.active = HeroInventoryManager.CanMerge(hero, item);
        SetColor(canWear ? null : Theme.disabled);
        ShowObstacle(hero, item);
    }

    /// <summary>If the hero can't wear the piece, shows the reason: it is for another hero, or it requires a higher level.</summary>
    private void ShowObstacle(ProfileHero hero, HeroInventoryItemInfo item)
    {
        owner.active = !item.IsFor(hero.heroId);
        if (owner.active) owner.picture = HeroesManager.GetInfo(item.heroClientIds[0])?.GetLook().GetIconResource(IconSize.Small) ?? default;
        level.active = !canWear && !owner.active;
        level.SetText("Hero|Level", HeroInventoryManager.GetLevel(item));
    }

    /// <summary>Shows the number of pieces. The picture is pale while the player holds the last piece.</summary>
    public void SetAmount(int count)
    {
        amount.SetValue($"x{count}");
        amount.active = count > 1;
        frame.alpha = count > 0 ? 1 : EmptyAlpha;
    }

    /// <summary>Picks up the piece, to move it with keys or a gamepad. If the hero can't wear it, its window opens instead.</summary>
    public override bool OnSubmit()
    {
        if (!canWear) return base.OnSubmit();
        if (item == null || !draggedGear.Take(item)) return false;
        draggedGear.MoveByKeys();
        return true;
    }

    /// <summary>
    /// Drags the piece. With a finger, a vertical movement scrolls the list instead, unless the finger was held on the piece for a while before.
    /// </summary>
    public override bool OnDragBegin(PointerEvent press, PointerEvent move)
    {
        var delta = move.position - press.position;
        var scrolls = press.pointer > 0 && !isLongPress && MathF.Abs(delta.y) > MathF.Abs(delta.x);
        if (item == null || !canWear || scrolls || !draggedGear.Take(item)) return false;
        draggedGear.Follow(move);
        return true;
    }

    public override void OnDragged(PointerEvent move) => draggedGear.Follow(move);

    public override void OnDragEnd(PointerEvent release)
    {
        OnPointerUp(release);
        draggedGear.Drop();
    }

    public override void OnPointerCancelled(PointerEvent press)
    {
        base.OnPointerCancelled(press);
        draggedGear.Cancel();
    }
}
