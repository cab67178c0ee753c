using KX;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Gameplay.Modules;
using VL2.Managers;

namespace VL2.Gameplay.HUD;

/// <summary>A form that a hero's talent takes once the player has killed enough enemy soldiers.</summary>
/// <param name="progress">The progress towards this form, from 0 to 1.</param>
internal readonly record struct TalentStage(SlotSkillInfo? skill, int kills, int neededKills, float progress, bool isLocked)
{
    /// <summary>All forms of a player's talent. The progress of a form begins when the previous form is complete.</summary>
    public static IEnumerable<TalentStage> FindAll(Player player)
    {
        var (kills, previous) = (player.values.kills, 0);
        var left = player.customRules.skills.GetTalentForms().Length;
        foreach (var variant in player.heroInfo?.talent?.variants ?? [])
        {
            var needed = variant.filter.GetValue();
            var isLocked = left-- <= 0 || !variant.IsAvailable;
            var progress = isLocked ? 0 : kills >= needed ? 1 : float.Max(0, (kills - previous) / (needed - previous));
            yield return new(variant.skill, int.Min((int)kills, needed), needed, progress, isLocked);
            previous = needed;
        }
    }
}

/// <summary>A progress bar over the card of the hero's talent, with a part for each form of the talent.</summary>
internal sealed class TalentFormsComponent : WindowComponent
{
    private const float Width = 41, Height = 13, Line = 3, LockSide = 17;

    private readonly Player player;
    private readonly TalentStage[] forms;

    public TalentFormsComponent(Player player)
    {
        (this.player, forms) = (player, [.. TalentStage.FindAll(player)]);
        this.Size(Width, Height);
    }

    public override string description
        => $"talent forms {string.Join(", ", forms.Select(stage => stage.isLocked ? "locked" : $"{stage.progress:0%}"))}";

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var i = 0;
        foreach (var stage in TalentStage.FindAll(player)) forms[i++] = stage;
    }

    protected override void Draw(Painter painter)
    {
        if (forms.Length == 0) return;
        var bar = new Rect(0, 0, Width, Height);
        painter.Fill(bar, Theme.outline, Height / 2);
        var trough = bar.Inset(Line);
        var width = (trough.width - (forms.Length - 1) * Line) / forms.Length;
        for (var i = 0; i < forms.Length; i++) DrawStage(painter, forms[i], trough with { x = trough.x + i * (width + Line), width = width });
    }

    private static void DrawStage(Painter painter, in TalentStage stage, Rect bounds)
    {
        painter.Fill(bounds, Theme.hollow, bounds.height / 2);
        painter.PushClip(bounds with { width = bounds.width * stage.progress });
        painter.Fill(bounds, stage.progress < 1 ? Theme.accent : Theme.good, bounds.height / 2);
        painter.PopClip();
        if (stage.isLocked) painter.Draw(painter.pictures.Get("icon/lock"), SkillPainter.Square(bounds.center, LockSide), Color.white, Color.white);
    }
}

/// <summary>Plays an animation when the hero's talent takes another form, and marks the talent while it has this form.</summary>
internal sealed class TalentGrowthComponent(HUDScreen hud, HeroSkillComponent button, Player player) : WindowComponent
{
    private const string Fanfare = "skill/grown";
    private const float ReadingTime = 7, CelebrationTime = 2;
    private const int Rays = 12, Stars = 9;

    private static readonly Color light = Color.Parse("#ffe99a");
    private static readonly Rect mark = new(-9, 12, 28, 28);

    private float timeSinceGrowth = CelebrationTime;
    private SlotSkillInfo? form, celebrated;

    public override string description => form == null ? "" : $"grown \"{Localization.Get(form.skillDescription!.title)}\"";

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        timeSinceGrowth += elapsed;
        var before = form;
        form = FindForm();
        // If the match is rolled back for a moment, the same form appears again. It is celebrated only once.
        if (form != null && form != before && (form != celebrated || timeSinceGrowth >= CelebrationTime)) Celebrate(form);
    }

    protected override void DrawOver(Painter painter)
    {
        if (form == null) return;
        if (timeSinceGrowth < CelebrationTime) DrawCelebration(painter, timeSinceGrowth / CelebrationTime);
        painter.Draw(painter.pictures.Get("icon/sprout"), mark, Color.white, Color.white);
    }

    /// <summary>The form that the talent has taken; null while the talent has its original form.</summary>
    private SlotSkillInfo? FindForm()
    {
        var now = player.battle.skills.FindItemBySlotIndex(player, SkillsModule.TalentSlot)?.skillInfo;
        return now != null && player.heroInfo?.talent?.variants.Any(variant => variant.skill == now) == true ? now : null;
    }

    private void Celebrate(SlotSkillInfo form)
    {
        (celebrated, timeSinceGrowth) = (form, 0);
        AudioManager.Play(Fanfare, player);
        button.motion.Hop();
        var about = hud.playerInputs.Count > 1 ? player : null;
        hud.hints.AddText("Skill|Grown", ReadingTime, about: about, values: [form.skillDescription!.title]);
        // The name alone doesn't say what the form changes.
        if (form.DescribeNews() is { Length: > 0 } news) hud.hints.AddText(news, ReadingTime, about: about);
    }

    /// <summary>Draws rays and stars that shoot out from the button in all directions.</summary>
    private void DrawCelebration(Painter painter, float progress)
    {
        var (middle, left) = (size / 2, 1 - progress * progress);
        var (near, reach) = (size.y * 0.55f, size.y * (0.6f + 1.2f * MathF.Sqrt(progress)));
        var (bright, gone) = (light.WithAlpha(left), light.WithAlpha(0));
        for (var i = 0; i < Rays; i++)
        {
            var (from, to) = (Turn(i - 0.25f, Rays, progress), Turn(i + 0.25f, Rays, progress));
            var (nearFrom, nearTo) = (middle + from * near, middle + to * near);
            painter.Triangles([nearFrom, middle + from * reach, middle + to * reach], [bright, gone, gone]);
            painter.Triangles([nearFrom, middle + to * reach, nearTo], [bright, gone, bright]);
        }
        for (var i = 0; i < Stars; i++)
        {
            var position = middle + Turn(i + 0.5f, Stars, -progress) * reach;
            painter.Draw(painter.pictures.Get("effect/star"), SkillPainter.Square(position, 34 * left), Color.white, Color.white);
        }
    }

    private static Vector2 Turn(float step, int count, float turned)
    {
        var (sin, cos) = MathF.SinCos(MathF.Tau * step / count + turned);
        return new(sin, -cos);
    }
}
