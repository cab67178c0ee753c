using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Input;
using VL2.Profiles;

namespace VL2.Notifications;

/// <summary>A notification about another player. If it is a question, it has buttons to accept or decline.</summary>
internal sealed class NotificationComponent : WindowComponent
{
    private const float PortraitSize = 56, ButtonSize = 54, TimeHeight = 6;

    private readonly ProfileAvatarComponent avatar = new();
    private readonly Group texts = new() { layout = LineLayout.Column(0) };
    private readonly PremiumUsernameComponent userName = new() { role = TextRole.Strong };
    private readonly TextComponent body = new() { role = TextRole.Small, color = Theme.ink, maxLines = NotificationBase.MaxLines };
    private readonly ButtonComponent yes, no;
    private readonly KeyPrompt menuKey = new(Key.Escape, PadButton.Start),
        listKey = new(NotificationsManager.OpeningKey, NotificationsManager.OpeningButton);

    private NotificationAcceptable? notification;

    public NotificationComponent()
    {
        layout = LineLayout.Row(Theme.smallGap);
        padding = (0, 0, 0, TimeHeight);
        Add(avatar.Size(PortraitSize, PortraitSize).Align(Align.Center));
        Add(texts.Grow().Align(Align.Center));
        texts.Add(userName);
        texts.Add(body);
        Add(menuKey.Align(Align.Center));
        Add(listKey.Align(Align.Center)); // before the buttons, so that they don't move when this key is hidden
        yes = AddButton("icon/check", isAccepted: true);
        no = AddButton("icon/close", isAccepted: false);
        yes.SetColor(Theme.good);
    }

    /// <summary>
    /// Whether the notification appears during a battle, where its buttons can't be pressed. A question then shows the key for the menu, where the
    /// player can answer it.
    /// </summary>
    public bool isInBattle { get; init; }

    /// <summary>Whether the notification is in the list of unanswered questions, where its buttons can be selected with keys or a gamepad.</summary>
    public bool isInList { get; init; }

    /// <param name="info">The notification; null to leave its place empty.</param>
    public void SetInfo(NotificationText? info)
    {
        notification = info as NotificationAcceptable;
        avatar.active = texts.active = info != null;
        if (info == null)
        {
            this.MinHeight(size.y);
            ShowButtons();
            return;
        }
        avatar.SetInfo(info.sender.avatar, info.sender.border);
        userName.SetInfo(info.sender.name, info.sender.isPremium);
        body.SetText(info.body);
        ShowButtons();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        ShowButtons();
    }

    protected override void Draw(Painter painter)
    {
        base.Draw(painter);
        if (notification is not { lifetimeMax: < float.PositiveInfinity }) return;
        var time = new Rect(0, size.y - TimeHeight / 2, size.x, TimeHeight);
        painter.Fill(time, Theme.hollow.WithAlpha(0.25f), TimeHeight / 2);
        painter.Fill(time with { width = size.x * Math.Clamp(notification.lifetime / notification.lifetimeMax, 0, 1) }, Theme.accent, TimeHeight / 2);
    }

    /// <summary>Shows the buttons and keys with which the player can answer at the moment.</summary>
    private void ShowButtons()
    {
        yes.active = no.active = notification != null && !isInBattle && (isInList || LastInputDevice.current != InputDevice.Gamepad);
        menuKey.active = notification != null && isInBattle;
        listKey.active = notification != null && !isInBattle && !isInList && LastInputDevice.isSelecting;
    }

    private ButtonComponent AddButton(PictureId picture, bool isAccepted)
    {
        var button = Add(new ButtonComponent().Size(ButtonSize, ButtonSize).Align(Align.Center));
        button.SetIcon(picture);
        button.SetCallback(() => NotificationsManager.Answer(notification!, isAccepted));
        return button;
    }
}
