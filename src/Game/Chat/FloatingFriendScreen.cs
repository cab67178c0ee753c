using KX;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Input;
using VL2.Notifications;
using VL2.UI;

namespace VL2.Chat;

/// <summary>
/// Shows the portrait of a friend during a call with them, or after they have sent a new message. Pressing it opens the chat. It appears only on
/// pages without a chat button.
/// </summary>
public sealed class FloatingFriendScreen : Container
{
    private const float PortraitSize = 44, SignSize = 26;

    /// <summary>The space for the key symbol beside the portrait.</summary>
    private const float RoomForKey = 32;

    /// <summary>The keys under which the position is saved.</summary>
    private const string AcrossKey = "Chat.Face.x", DownKey = "Chat.Face.y";

    private readonly ButtonComponent button = new() { kind = ButtonKind.Bare, meaning = "Chat|Title", showOnStart = false };
    private readonly SpeakerPortraitComponent portrait = new();
    private readonly KeyPrompt key = new(NotificationsManager.OpeningKey, NotificationsManager.OpeningButton);
    private ImageComponent microphone = null!;

    /// <summary>The position of the portrait's upper left corner, relative to the upper right corner of the screen.</summary>
    private Vector2 place = new(PlayerPrefs.GetFloat(AcrossKey, -PortraitSize - 14), PlayerPrefs.GetFloat(DownKey, 74));
    private Vector2 grip;
    private LayoutWindow? below;

    /// <summary>Whether a window below shows the chats, or a button that opens them.</summary>
    private bool isChatBelow;

    public FloatingFriendScreen() => isOverlay = letsPointerThrough = true;

    private static Vector2 corner => new(WindowSystem.screen.width, 0);

    private static VoiceCalls calls => ChatManager.instance.calls;

    public override void OnInit()
    {
        base.OnInit();
        button.SetCallback(() =>
        {
            if (ChatManager.instance.urgent.current is { } conversation) ChatScreen.Open(conversation.room);
        });
    }

    public override bool OnDragBegin(PointerEvent press, PointerEvent move)
    {
        grip = press.position - position;
        return true;
    }

    public override void OnDragged(PointerEvent move) => place = move.position - grip - corner;

    public override void OnDragEnd(PointerEvent release)
    {
        PlayerPrefs.SetFloat(AcrossKey, place.x);
        PlayerPrefs.SetFloat(DownKey, place.y);
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        (button.padding, button.box.minimum) = (0, Vector2.zero);
        button.Add(portrait.Size(PortraitSize, PortraitSize));
        microphone = portrait.Add(ui.Image("icon/microphone").Size(SignSize, SignSize).Align(Align.End, Align.End).Margin((0, 0, -8, -4)));
        portrait.Add(key);
        ui.Root(button);
    }

    protected override Rect PlaceOn(Rect screen)
    {
        var (wanted, most) = (corner + place, screen.size - Vector2.one * PortraitSize);
        return new(float.Clamp(wanted.x, 0, most.x), float.Clamp(wanted.y, 0, most.y), PortraitSize, PortraitSize);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (ChatManager.instance.urgent.current is not { } conversation)
        {
            Hide();
            return;
        }
        HandleKey();
        var isCall = microphone.active = calls.room != null;
        if (conversation.companion is { } friend) portrait.SetInfo(friend.avatarIndex, friend.avatarBorderIndex);
        portrait.SetLoudness(calls.voice.otherLoudness);
        button.SetCount(isCall ? 0 : conversation.unreadCount, BadgeKind.Info);
        if (below != WindowSystem.Current)
        {
            below = WindowSystem.Current;
            isChatBelow = WindowSystem.VisibleWindows.Any(window => window is ChatScreen || window.FindInChildren<ChatButtonComponent>() != null);
        }
        var hasRoom = isCall || NotificationScreen.CanAppear(isLowPriority: false);
        button.SetShown(!isChatBelow && hasRoom && WindowSystem.Find<MatchScreen>() is not { isRunning: true });
    }

    /// <summary>
    /// Opens the chat if the notification key is pressed while no notification waits for an answer. Also updates the key symbol beside the portrait.
    /// </summary>
    private void HandleKey()
    {
        var handlesKey = button.isVisible && NotificationsManager.GetList().Count == 0 && NotificationScreen.CanAppear(isLowPriority: false);
        key.active = handlesKey && LastInputDevice.isSelecting;
        if (position.x < RoomForKey) key.Align(Align.End, Align.Center).Margin((0, 0, -RoomForKey, 0));
        else key.Align(Align.Start, Align.Center).Margin((-RoomForKey, 0, 0, 0));
        if (handlesKey && NotificationsManager.isKeyPressed) button.OnClick();
    }
}
