using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using static VL2.Database.SuddenDeathInfo;

namespace VL2.UI.Gameplay.HUD;

/// <summary>Tells that a match has lasted too long and how it will end. The last seconds before that are counted.</summary>
internal sealed class SuddenDeathComponent : WindowComponent
{
    private readonly SuddenDeathModule module;
    private readonly AnnouncementComponent announcement;
    private readonly CounterItemComponent counter = new(90);
    private readonly VignetteSurface vignette = new(Theme.bad.WithAlpha(0.7f));

    public SuddenDeathComponent(Battle battle, SuddenDeathModule module)
    {
        this.module = module;
        layout = new LineLayout(true, Theme.gap);
        var left = battle.parameters.suddenDeath.GetInfo(battle.minHeroRank)!.GetCounterPhaseInfo(CounterPhaseType.BeforeMatchEnd).tick;
        announcement = Add(new AnnouncementComponent("SuddenDeath|Title", "SuddenDeath|Text", $"{TimeSpan.FromSeconds(battle.GetTickTime(left)):m\\:ss}"));
        Add(counter);
    }

    private bool isLastCount => counter.active && module.GetCurrentPhase() == CounterPhaseType.BeforeMatchEnd;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        announcement.SetShown(module.IsSuddenDeathPreview());
        counter.active = module.IsSuddenDeathCounter();
        if (counter.active) counter.SetCounterValue(module.GetTime());
    }

    protected override void Draw(Painter painter)
    {
        if (isLastCount) painter.Draw(vignette, rect, Color.white);
    }
}
