using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Gameplay.Modules;
using VL2.UI.Wheel;
using static VL2.Database.SuddenDeathInfo;

namespace VL2.Gameplay.HUD;

/// <summary>Announces how a match that has lasted too long will end. It also shows the countdowns before and during sudden death.</summary>
internal sealed class SuddenDeathComponent : WindowComponent
{
    /// <summary>The last seconds of the announcement, which are counted down.</summary>
    private const float LastOfPause = 3;

    /// <summary>The smallest width of the panel. With this width, the countdown fits beside a village.</summary>
    private const float MinWidth = 165;

    private readonly SuddenDeathModule? module;
    private readonly AnnouncementComponent announcement;
    private readonly CounterItemComponent counter = new(90);
    private readonly VignetteSurface vignette = new(Theme.bad.WithAlpha(0.7f));

    private readonly PanelPlacement placement;

    public SuddenDeathComponent(HUDScreen hud)
    {
        var battle = hud.gameplay.battle;
        module = battle.suddenDeathModule;
        placement = new(hud, this, MinWidth) { findAvoidedAreas = areas => areas.FindPanels() }; // avoids only panels, as fights are everywhere
        layout = LineLayout.Column(Theme.gap);
        var left = battle.parameters.suddenDeath.GetInfo(battle.setup.minHeroRank)?.GetCounterPhaseInfo(CounterPhaseType.BeforeMatchEnd).tick ?? 0;
        announcement = Add(new AnnouncementComponent(module?.rules == null ? null : new SuddenDeathRuleWheel(module, AnnounceRule))
        {
            showOnStart = false,
        });
        announcement.Announce("SuddenDeath|Title", "SuddenDeath|Text", $"{TimeSpan.FromSeconds(MathF.Round(battle.time.GetTickTime(left))):m\\:ss}");
        Add(counter);
    }

    private bool isLastCount => module?.IsSuddenDeathCounter() == true && module.GetCurrentPhase() == CounterPhaseType.BeforeMatchEnd;

    public override void Arrange(Rect bounds) => base.Arrange(placement.Keep(new((width, _) => Measure(new(width, bounds.height)))));

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var tells = module?.IsSuddenDeathPreview() == true;
        var endsPause = tells && module!.GetPreviewPhaseTime() <= LastOfPause;
        var counts = endsPause || (module is { countsDown: true } && module.IsSuddenDeathCounter());
        var startsAnnouncement = tells && !announcement.isVisible;
        if (startsAnnouncement) Sound.Play("match/bell");
        if (startsAnnouncement || (counts && !counter.active)) placement.Leave();
        if (counts && counter.active) placement.Look();
        announcement.SetShown(tells);
        counter.active = tells || counts; // the space is reserved from the start, so that the text doesn't move while it is read
        counter.alpha = counts ? 1 : 0;
        if (counts) counter.SetCounterValue(endsPause ? module!.GetPreviewPhaseTime() : module!.GetTime());
    }

    private void AnnounceRule() => announcement.Announce(module!.rules!.GetTitle(), module.rules.Describe());

    /// <summary>Draws the edges of the screen in red during the last countdown.</summary>
    protected override void Draw(Painter painter)
    {
        if (!isLastCount) return;
        var corner = ToLocal(default);
        painter.Draw(vignette, new(corner.x, corner.y, window!.size.x, window.size.y), Color.white);
    }
}

/// <summary>An announcement: a short title in large letters, and an explanation below.</summary>
internal sealed class AnnouncementComponent : PanelComponent
{
    /// <summary>The largest width of the panel, and the width below which its picture is above the text.</summary>
    private const float MaxWidth = 560, WidthForBoth = 300;

    /// <summary>The smallest width of the panel. With less, long words would be broken.</summary>
    private const float MinWidth = 210;

    private static readonly LineLayout beside = LineLayout.Row(Theme.gap), below = LineLayout.Column(Theme.smallGap);

    private readonly TextComponent title, text;

    /// <param name="picture">A picture next to the text; null for none.</param>
    public AnnouncementComponent(WindowObject? picture)
    {
        (layout, padding, box.largest) = (beside, (20, 10, 20, 14), HUDScreen.MaxGrowth);
        this.MaxWidth(MaxWidth).Align(Align.Center);
        if (picture != null) Add(picture.Align(Align.Center));
        var texts = Add(new Group { layout = LineLayout.Column(2) }.Grow().Align(Align.Center));
        title = texts.Add(new TextComponent { role = TextRole.Heading, textAlign = TextAlign.Center });
        text = texts.Add(new TextComponent { textAlign = TextAlign.Center });
    }

    public override Vector2 Measure(Vector2 available)
    {
        var isNarrow = available.x < WidthForBoth;
        layout = isNarrow ? below : beside;
        var wanted = base.Measure(available with { x = MathF.Max(MinWidth, available.x) });
        return isNarrow ? wanted : Vector2.Max(wanted, new(WidthForBoth, 0));
    }

    protected override void ArrangeParts()
    {
        layout = size.x < WidthForBoth ? below : beside;
        base.ArrangeParts();
    }

    public void Announce(LocalizationKey title, LocalizationKey text, params object?[] values)
    {
        this.title.SetText(title);
        this.text.SetText(text, values);
    }
}

/// <summary>
/// A wheel that shows which special rule applies until the end of the match. The match has already chosen the rule before the wheel turns.
/// </summary>
internal sealed class SuddenDeathRuleWheel : WindowComponent
{
    /// <summary>The size of the wheel. It is small, because there are fights all around it.</summary>
    private const float Size = 120;

    private const float ReadingTime = 4, MaxDelay = 0.3f;
    private const int Turns = 3;

    private readonly SuddenDeathModule module;
    private readonly TurningWheelComponent wheel = new();
    private readonly Action onEnd;
    private bool hasTurned;

    public SuddenDeathRuleWheel(SuddenDeathModule module, Action onEnd)
    {
        (this.module, this.onEnd) = (module, onEnd);
        wheel.SetInfo(Array.ConvertAll(module.configs, rule => (rule.GetIconResource(IconSize.Large), 1f / module.configs.Length)));
        Add(wheel);
        box.minimum = new(Size, Size);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (!hasTurned) Turn();
        // on a slow machine the wheel is late, and the time to read the result must not get shorter
        if (wheel.isTurning && module.GetPreviewPhaseTime() < ReadingTime - MaxDelay) wheel.Finish();
    }

    /// <summary>Turns the wheel until a few seconds before the end of the announcement, so that players can read the result.</summary>
    private void Turn()
    {
        hasTurned = true;
        wheel.Turn(Array.IndexOf(module.configs, module.rules), Turns, float.Max(0, module.GetPreviewPhaseTime() - ReadingTime), onEnd);
    }
}
