using KX;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Gameplay.Modules;
using static VL2.Database.SuddenDeathInfo;

namespace VL2.Gameplay.HUD;

/// <summary>Tells that a match has lasted too long and how it will end. The last seconds before that are counted.</summary>
internal sealed class SuddenDeathComponent : WindowComponent
{
    /// <summary>So many seconds before the match goes on they are counted.</summary>
    private const float LastOfPause = 3;

    private readonly SuddenDeathModule? module;
    private readonly AnnouncementComponent announcement;
    private readonly CounterItemComponent counter = new(90);
    private readonly VignetteSurface vignette = new(Theme.bad.WithAlpha(0.7f));

    private readonly ClearPlace clear;

    /// <summary>It stays as long as the same is told: nobody can read what hops about.</summary>
    private (Rect place, float width)? found;
    private Vector2 room;

    public SuddenDeathComponent(HUDScreen hud)
    {
        var battle = hud.gameplay.battle;
        (module, clear) = (battle.suddenDeathModule, new(hud, this));
        layout = new LineLayout(true, Theme.gap);
        var left = battle.parameters.suddenDeath.GetInfo(battle.setup.minHeroRank)?.GetCounterPhaseInfo(CounterPhaseType.BeforeMatchEnd).tick ?? 0;
        announcement = Add(new AnnouncementComponent(module?.rules == null ? null : new SuddenDeathWheelComponent(module, TellRule))
        {
            showOnStart = false,
        });
        announcement.Tell("SuddenDeath|Title", "SuddenDeath|Text", $"{TimeSpan.FromSeconds(MathF.Round(battle.time.GetTickTime(left))):m\\:ss}");
        Add(counter);
    }

    private bool isLastCount => counter.active && module?.GetCurrentPhase() == CounterPhaseType.BeforeMatchEnd;

    public override void Arrange(Rect place)
    {
        if (place.size != room) (room, found) = (place.size, null);
        var (corner, width) = found ??= clear.Find(width => Measure(new(width, place.height)));
        var size = Measure(new(width, place.height));
        base.Arrange(new(corner.xMin, corner.yMin, size.x, size.y));
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var tells = module?.IsSuddenDeathPreview() == true;
        var endsPause = tells && module!.GetPreviewPhaseTime() <= LastOfPause;
        var counts = endsPause || module?.IsSuddenDeathCounter() == true;
        var beginsToTell = tells && !announcement.isVisible;
        if (beginsToTell) Sound.Play("match/bell");
        if (beginsToTell || (counts && !counter.active)) found = null;
        announcement.SetShown(tells);
        counter.active = counts;
        if (counter.active) counter.SetCounterValue(endsPause ? module!.GetPreviewPhaseTime() : module!.GetTime());
    }

    private void TellRule() => announcement.Tell(module!.rules!.GetTitle(), module.rules.Describe());

    /// <summary>All edges of the screen grow red.</summary>
    protected override void Draw(Painter painter)
    {
        if (!isLastCount) return;
        var corner = ToLocal(default);
        painter.Draw(vignette, new(corner.x, corner.y, window!.size.x, window.size.y), Color.white);
    }
}
