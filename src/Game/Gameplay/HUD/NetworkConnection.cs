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
/// Covers the map while the match continues without this client. It shows the reason, and blocks presses on the map, because they would have no
/// effect.
/// </summary>
internal sealed class NetworkConnection : WindowComponent
{
    private const float SignSize = 64, BlinkTime = 0.5f, FadeTime = 0.3f;

    /// <summary>Seconds without connection before the player is notified. Shorter gaps don't matter.</summary>
    private const float NoticeDelay = 0.4f;

    /// <summary>Seconds after which the server is probably down. The message then explains what this means for the match.</summary>
    private const float LongSilence = 10;

    private readonly HUDScreen hud;
    private readonly PanelComponent panel = new() { layout = LineLayout.Row(Theme.gap), padding = (24, 12, 28, 16), showOnStart = false };
    private readonly ImageComponent sign = new() { picture = "icon/offline" };
    private readonly TextComponent text = new() { role = TextRole.Strong };
    private float time;

    /// <summary>Whether the match continues without this client.</summary>
    private bool isOffline;

    /// <summary>Whether the connection is lost. This is false while the player has only switched to another program.</summary>
    private bool isLost;

    public NetworkConnection(HUDScreen hud)
    {
        this.hud = hud;
        Add(panel.Align(Align.Center, Align.Center));
        panel.Add(sign.Size(SignSize, SignSize));
        Tweener.addTween(sign, BlinkTime, 1, 0.25f).ease(Ease.InOutSine).addTarget(BlinkTime, 1).repeat().onUpdate(alpha => sign.alpha = alpha);
        panel.Add(text.MaxWidth(400).Align(Align.Center));
    }

    public override bool takesPointer => isOffline;

    private Battle battle => hud.gameplay.battle;

    /// <summary>
    /// Why the player can't give orders: they have switched to another program, the connection is lost, or the server hasn't answered for a long
    /// time.
    /// </summary>
    private LocalizationKey reason => battle.session.lastTickAfterFocusLost >= 0 ? "HUD|Connection|Away"
        : time < LongSilence ? "HUD|Connection|Lost" : "HUD|Connection|Silent";

    public override bool OnPointerDown(PointerEvent press) => true;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var isOfflineNow = battle.status != Battle.Status.Stopped && battle.session.isOffline;
        // the client also reconnects when the player returns from another program, but then the connection wasn't lost
        var isLostNow = isOfflineNow && (isLost || (battle.session.isReconnecting && battle.session.lastTickAfterFocusLost < 0));
        if (isOfflineNow != isOffline || isLostNow != isLost) Change(isOfflineNow, isLostNow);
        time += elapsed;
        if (isOffline && time > NoticeDelay) text.SetText(reason);
        panel.SetShown(isOffline && time > NoticeDelay);
    }

    protected override void Draw(Painter painter)
    {
        var shade = (isOffline ? time - NoticeDelay : FadeTime - time) / FadeTime;
        if (shade > 0) painter.Fill(rect, Theme.shade.WithAlpha(0.4f * MathF.Min(1, shade)));
    }

    private void Change(bool isOffline, bool isLost)
    {
        if (isOffline) hud.CancelActions();
        if (isLost) Report("game_ondisconnect");
        else if (this.isLost && !battle.isQuitCalled) Report("game_onreconnect");
        if (isOffline != this.isOffline) time = 0;
        else if (isLost) time = NoticeDelay; // restarts the time, but keeps the panel visible
        (this.isOffline, this.isLost) = (isOffline, isLost);
    }

    private void Report(string name)
        => AnalyticsManager.SendEvent(name, ("status", $"{battle.status}"), ("offline", $"{OfflineManager.IsOfflineMode()}"));
}
