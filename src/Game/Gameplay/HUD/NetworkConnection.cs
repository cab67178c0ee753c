using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Managers;
using VL2.Online;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Lies over the land while the others play on without this machine. It says so, and takes the presses, since none of them would count.
/// </summary>
internal sealed class NetworkConnection : WindowComponent
{
    private const float SignSize = 64, BlinkTime = 0.5f, FadeTime = 0.3f;

    /// <summary>Seconds of silence after which the player hears of it. Nobody needs to know of shorter gaps.</summary>
    private const float Patience = 0.4f;

    /// <summary>Seconds after which the server may be gone rather than the way to it. The player is told what that means.</summary>
    private const float LongSilence = 10;

    private readonly HUDScreen hud;
    private readonly PanelComponent board = new() { layout = LineLayout.Row(Theme.gap), padding = (24, 12, 28, 16), showOnStart = false };
    private readonly ImageComponent sign = new() { picture = "icon/offline" };
    private readonly TextComponent text = new() { role = TextRole.Strong };
    private float time;

    /// <summary>The others play on without this machine.</summary>
    private bool isOffline;

    /// <summary>The line to the server has broken. A player who only looks at another program hasn't lost it.</summary>
    private bool isLost;

    public NetworkConnection(HUDScreen hud)
    {
        this.hud = hud;
        Add(board.Align(Align.Center, Align.Center));
        board.Add(sign.Size(SignSize, SignSize));
        Tweener.addTween(sign, BlinkTime, 1, 0.25f).ease(Ease.InOutSine).addTarget(BlinkTime, 1).repeat().onUpdate(alpha => sign.alpha = alpha);
        board.Add(text.MaxWidth(400).Align(Align.Center));
    }

    public override bool takesPointer => isOffline;

    private Battle battle => hud.gameplay.battle;

    /// <summary>Why nothing can be done. While the player looks at another program, nothing is broken.</summary>
    private LocalizationKey reason => battle.session.lastTickAfterFocusLost >= 0 ? "HUD|Connection|Away"
        : time < LongSilence ? "HUD|Connection|Lost" : "HUD|Connection|Silent";

    public override bool OnPointerDown(PointerEvent press) => true;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var isNow = battle.status != Battle.Status.Stopped && battle.session.isOffline;
        // the line can also break while the player looks at another program
        var isLostNow = isNow && (isLost || (battle.session.isReconnecting && battle.session.lastTickAfterFocusLost < 0));
        if (isNow != isOffline || isLostNow != isLost) Change(isNow, isLostNow);
        time += elapsed;
        if (isOffline && time > Patience) text.SetText(reason);
        board.SetShown(isOffline && time > Patience);
    }

    protected override void Draw(Painter painter)
    {
        var shade = (isOffline ? time - Patience : FadeTime - time) / FadeTime;
        if (shade > 0) painter.Fill(rect, Theme.shade.WithAlpha(0.4f * MathF.Min(1, shade)));
    }

    private void Change(bool isOffline, bool isLost)
    {
        if (isOffline) hud.LetGo();
        if (isLost) Tell("game_ondisconnect");
        else if (this.isLost && !battle.isQuitCalled) Tell("game_onreconnect");
        if (isOffline != this.isOffline) time = 0;
        else if (isLost) time = Patience; // the silence counts from now on, but the board stays
        (this.isOffline, this.isLost) = (isOffline, isLost);
    }

    private void Tell(string name)
        => AnalyticsManager.SendEvent(name, ("status", $"{battle.status}"), ("offline", $"{OfflineManager.IsOfflineMode()}"));
}
