using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Matches;
using VL2.Online;

namespace VL2.Menu;

/// <summary>
/// The shortest way into a battle. Whoever has left others too often sees how long they have to wait, and whoever has no server that it is
/// missing; a press then tells more, and how to play all the same.
/// </summary>
public sealed class MpRatingBattleButtonComponent : ButtonComponent
{
    private const float Height = 90;

    private LocalizationKey caption;
    private (int breakSeconds, bool isOffline)? shown;

    public MpRatingBattleButtonComponent()
    {
        kind = ButtonKind.Next;
        label.role = TextRole.BigNumber;
        box.minimum = new(Theme.buttonWidth, Height);
    }

    /// <param name="caption">By the mode that it begins.</param>
    public void SetInfo(LocalizationKey caption) => (this.caption, shown) = (caption, null);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var (seconds, isOffline) = (MultiplayerBreak.secondsLeft, OfflineManager.IsOfflineMode());
        if (shown == (seconds, isOffline)) return;
        shown = (seconds, isOffline);
        SetColor(seconds > 0 ? Theme.disabled : null);
        SetIcon(seconds > 0 ? "icon/clock" : isOffline ? "icon/offline" : "icon/sword");
        if (seconds > 0) SetText("Match|PlayAgainIn", TextComponent.TimeText(TimeSpan.FromSeconds(seconds)));
        else SetText(caption);
    }
}
