using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;
using VL2.Database;
using VL2.Gameplay.Modules.Input;
using VL2.Managers;

namespace VL2.Gameplay.HUD;

/// <summary>The card of one of the hero's skills. Players can click the card, or drag it to a target on the map.</summary>
internal sealed class HeroSkillComponent : TipSourceComponent, IDraggable
{
    public const float Width = 60;
    private const float Height = 68;
    private const float PictureSide = 44, SelectedScale = 1.2f, UnselectedScale = 0.9f, SelectedLift = 8, LongestCountdown = 10;

    /// <summary>The largest factor by which the price grows if the player has chosen large texts.</summary>
    private const float LargestPrice = 1.4f;

    /// <summary>The vertical distance over which the dragged picture shrinks to nothing.</summary>
    private const float MaxDragDistance = 100;

    private static readonly TextStyle costStyle = new(16, TextWeight.Black) { outline = 2.5f, outlineColor = Theme.outline };
    private static readonly TextStyle countdownStyle = new(22, TextWeight.Black) { outline = 4, outlineColor = Theme.outline };
    private static readonly Rect face = new(3, 3, Width - 6, Height - ButtonSurface.Lip - 6),
        boosterSign = new(-4, 9, 25, 25);

    private readonly Player player;
    private readonly SkillCasting casting;
    private readonly SkillSlotState skill;
    private readonly SkillPainter look;
    private readonly Align edge;
    private readonly Label cost = new() { style = costStyle };
    private readonly Label countdown = new() { style = countdownStyle, color = Theme.chalk };
    private ButtonSurface? surface;
    private bool isReady;
    private bool isDown, isTipShown, isDragged;

    /// <summary>How far the pointer has dragged the picture.</summary>
    private Vector2 carried;

    /// <param name="edge">The edge of the screen at which the card is. A selected card moves away from this edge.</param>
    public HeroSkillComponent(PlayerInput playerInput, SkillSlotState skill, Align edge)
    {
        player = playerInput.player;
        casting = playerInput.skills;
        this.skill = skill;
        look = new(skill);
        this.edge = edge;
        this.Size(Width, Height);
        Add(countdown);
        Add(cost);
        Add(new KeyPrompt(playerInput, Hotkeys.skillActions[skill.slot]).Margin((0, -12, -10, 0)).Align(Align.End, Align.Start));
    }

    public int slot => skill.slot;

    public override string description => $"button \"{Localization.Get(skill.card.title)}\"{(isReady ? "" : " disabled")}";

    /// <summary>Whether the card can be selected, which the mouse cursor shows.</summary>
    public bool isDraggable => isReady;

    private bool isSelected => casting.aim?.skill == skill.item;

    private static Rect price
    {
        get
        {
            var growth = WindowSystem.GetTextScale(LargestPrice);
            return new(Width / 2 - 20 * growth, Height - 20 * growth, 40 * growth, 20 * growth);
        }
    }

    /// <summary>Shows the tooltip after a long press, because fingers can't hover.</summary>
    public override bool OnPointerDown(PointerEvent press)
    {
        if (press.button != 0) return false;
        OnPointerEntered(press);
        (isDown, isTipShown) = (true, false);
        motion.Press();
        return true;
    }

    public override void OnPointerUp(PointerEvent release)
    {
        base.OnPointerUp(release);
        EndPress();
    }

    public override bool OnPointerClicked(PointerEvent click)
    {
        if (!isTipShown) casting.ToggleSkill(skill.slot);
        return true;
    }

    public override bool OnDragBegin(PointerEvent press, PointerEvent move)
    {
        OnPointerExited(move);
        casting.SelectCard(skill.slot, isDragged: true);
        isDragged = isSelected;
        return true;
    }

    public override void OnDragged(PointerEvent move) => carried = ToLocal(move.position) - new Vector2(Width, Height) / 2;

    public override void OnDragEnd(PointerEvent release)
    {
        if (isDragged) casting.DropSkill();
        EndPress();
    }

    public override void OnPointerCancelled(PointerEvent press)
    {
        base.OnPointerCancelled(press);
        if (isDragged) casting.DeselectCard();
        EndPress();
    }

    /// <summary>Updates the card, and plays a sound when it becomes ready.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var wasReady = isReady;
        isReady = skill.isReady;
        if (isReady && !wasReady)
        {
            AudioManager.Play(player.race.audioSkillReady, player);
            motion.Hop();
        }
        UpdateLook();
    }

    protected override TipWindow? ShowTip()
    {
        isTipShown = true;
        return skill.ShowTip(this);
    }

    protected override void Draw(Painter painter)
    {
        var color = isDragged ? Theme.hollow : isReady ? SkillSlotState.ready : ManaConversion.glass;
        if (surface?.color != color || surface.isDown != isDown) surface = new(color, Theme.slotRadius, isDown);
        painter.Draw(surface, new(0, 0, Width, Height), Color.white);
        var face = HeroSkillComponent.face with { y = HeroSkillComponent.face.y + (isDown && !isDragged ? ButtonSurface.Travel : 0) };
        var side = PictureSide * (1 - float.Clamp(MathF.Abs(carried.y) / MaxDragDistance, 0, 1));
        look.DrawPicture(painter, SkillPainter.Square(face.center + carried, side), face, Theme.slotRadius - Theme.line);
        look.DrawWait(painter, face, Theme.slotRadius - Theme.line);
        if (skill.isBooster) painter.Draw(painter.pictures.Get("icon/gingerbread"), boosterSign, Color.white, Color.white);
        var price = HeroSkillComponent.price;
        painter.Fill(price, Theme.outline, price.height / 2);
        var payable = skill.hasOnlyCooldown ? Theme.good : ManaConversion.color;
        painter.Fill(price.Inset(2.5f), skill.isPayable ? payable : Theme.hollow, price.height / 2 - 2.5f);
    }

    protected override void DrawOver(Painter painter)
    {
        look.DrawTheft(painter, new(0, 0, Width, Height));
        look.DrawArtifact(painter, new(0, 0, Width, Height));
        look.DrawFeedback(painter, new(0, 0, Width, Height), Theme.slotRadius);
    }

    private void UpdateLook()
    {
        var item = skill.item;
        var wait = item.cooldownLeft;
        cost.position = price.center;
        cost.scale = Vector2.one * WindowSystem.GetTextScale(LargestPrice);
        var seconds = MathF.Ceiling(wait > 0 ? wait : item.cooldownAfterCast);
        cost.text = skill.hasOnlyCooldown ? Localization.Get("Deck|Seconds", seconds) : ManaConversion.WriteCost(item.GetSkillEnergy());
        cost.color = skill.isPayable ? Theme.chalk : Theme.tooExpensive;
        countdown.position = new(face.center.x, (face.yMin + price.yMin) / 2); // in the middle of the space above the price
        countdown.text = wait is > 0 and <= LongestCountdown ? MathF.Round(wait, 1).ToString("0.0", Localization.numbers) : "";
        var forward = edge == Align.End ? SelectedLift : -SelectedLift;
        motion.LiftTo(isSelected ? forward : 0);
        if (!isDown) motion.ScaleTo(isSelected ? SelectedScale : casting.aim != null ? UnselectedScale : 1);
    }

    private void EndPress()
    {
        isDown = false;
        isDragged = false;
        carried = default;
        motion.Release();
    }
}
