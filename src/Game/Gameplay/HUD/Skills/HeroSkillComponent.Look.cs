using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Surfaces;
using VL2.Database;

namespace VL2.Gameplay.HUD;

// It shines when the skill can be cast, and comes forward when it is in the player's hand.
internal sealed partial class HeroSkillComponent
{
    private const float PictureSide = 44, SelectedScale = 1.2f, UnselectedScale = 0.9f, SelectedLift = 8, LongestCountdown = 10;

    /// <summary>Where the player wants large texts, the price hides a little more of the picture.</summary>
    private const float LargestPrice = 1.4f;

    /// <summary>So far above its place a dragged picture is gone: from there on the land shows where the skill goes.</summary>
    private const float MaxDragDistance = 100;

    private static readonly TextStyle costStyle = new(16, TextWeight.Black) { outline = 2.5f, outlineColor = Theme.outline };
    private static readonly TextStyle countdownStyle = new(22, TextWeight.Black) { outline = 4, outlineColor = Theme.outline };
    private static readonly Rect face = new(3, 3, Width - 6, Height - ButtonSurface.Lip - 6),
        boosterSign = new(-4, 9, 25, 25);

    private readonly Label cost = new() { style = costStyle };
    private readonly Label countdown = new() { style = countdownStyle, color = Theme.chalk, position = face.center };
    private ButtonSurface? surface;

    /// <summary>How far the pointer has carried the picture from its place.</summary>
    private Vector2 carried;

    private bool isSelected => hand.aim?.skill == skill.item;

    private static Rect price
    {
        get
        {
            var growth = WindowSystem.GrowText(LargestPrice);
            return new(Width / 2 - 20 * growth, Height - 20 * growth, 40 * growth, 20 * growth);
        }
    }

    private void UpdateLook()
    {
        var item = skill.item;
        (cost.position, cost.scale) = (price.center, Vector2.one * WindowSystem.GrowText(LargestPrice));
        cost.text = skill.costsTime ? Localization.Get("Deck|Seconds", MathF.Ceiling(item.timeToWait > 0 ? item.timeToWait : item.cooldownAfterCast))
            : Mana.WriteCost(item.GetSkillEnergy());
        cost.color = skill.isPayable ? Theme.chalk : Theme.tooDear;
        countdown.text = item.timeToWait is > 0 and <= LongestCountdown and var wait ? MathF.Round(wait, 1).ToString("0.0", Localization.numbers) : "";
        motion.LiftTo(!isSelected ? 0 : edge == Align.End ? SelectedLift : -SelectedLift);
        if (!isDown) motion.ScaleTo(isSelected ? SelectedScale : hand.aim != null ? UnselectedScale : 1);
    }

    protected override void Draw(Painter painter)
    {
        var color = isDragged ? Theme.hollow : isReady ? ShownSkill.ready : Mana.glass;
        if (surface?.color != color || surface.isDown != isDown) surface = new(color, Theme.slotRadius, isDown);
        painter.Draw(surface, new(0, 0, Width, Height), Color.white);
        var face = HeroSkillComponent.face with { y = HeroSkillComponent.face.y + (isDown && !isDragged ? ButtonSurface.Travel : 0) };
        var side = PictureSide * (1 - float.Clamp(MathF.Abs(carried.y) / MaxDragDistance, 0, 1));
        skill.DrawPicture(painter, ShownSkill.Square(face.center + carried, side), face, Theme.slotRadius - Theme.line);
        skill.DrawWait(painter, face, Theme.slotRadius - Theme.line);
        if (skill.isBooster) painter.Draw(painter.pictures.Get("icon/gingerbread"), boosterSign, Color.white, Color.white);
        var price = HeroSkillComponent.price;
        painter.Fill(price, Theme.outline, price.height / 2);
        painter.Fill(price.Inset(2.5f), !skill.isPayable ? Theme.hollow : skill.costsTime ? Theme.good : Mana.color, price.height / 2 - 2.5f);
    }

    protected override void DrawOver(Painter painter)
    {
        skill.DrawTheft(painter, new(0, 0, Width, Height));
        skill.DrawArtifact(painter, new(0, 0, Width, Height));
        skill.DrawFeedback(painter, new(0, 0, Width, Height), Theme.slotRadius);
    }
}
