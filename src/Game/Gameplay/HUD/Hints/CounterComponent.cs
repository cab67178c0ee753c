using KX;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Gameplay.Story;

namespace VL2.Gameplay.HUD;

/// <summary>
/// The last seconds before a match: they are counted while the view draws back from the land, and newcomers read how to play. Where each
/// player has a screen of their own, its edges are those of the land, so the view stays.
/// </summary>
internal sealed class CounterComponent : WindowComponent
{
    private const float ZoomFromScale = 1.2f, FarewellTime = 0.7f;

    private readonly GameplayComponent gameplay;
    private readonly AnnouncementComponent task;
    private readonly CounterItemComponent number;
    private float longest;

    public CounterComponent(GameplayComponent gameplay)
    {
        this.gameplay = gameplay;
        showOnStart = gameplay.battle.status == Battle.Status.WaitingForGameStart;
        layout = new LineLayout(true, Theme.gap);
        var rules = WinModeInfo.Find(gameplay.battle.parameters.common.winMode, gameplay.battle.mapHeader);
        task = Add(new AnnouncementComponent(rules.description, "Sight|March"));
        number = Add(new CounterItemComponent(150).Grow());
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var left = gameplay.battle.clock.GetSecondsToStartFloat();
        longest = MathF.Max(longest, left);
        gameplay.camera.closeness = left > 0 && gameplay.battle.battleRoyal == null
            ? float.Lerp(ZoomFromScale, 1, Ease.OutCubic(1 - left / longest))
            : 1;
        task.SetShown(left > 0);
        if (left > 0) number.SetCounterValue(left);
        else number.SetCounterValue(Localization.Get("Task|Go"), "match/start");
        if (left < -FarewellTime && isVisible) Hide();
    }
}
