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
/// Shows a friend on all pages that say nothing of them: one in a call, since they may hear the player there, too, or one who has written something
/// new. A press leads to the conversation, and so does the key for notices as long as none asks anything. Whoever wants to see what lies below drags
/// the face aside.
/// </summary>
public sealed class FriendFaceScreen : Container
{
    private const float FaceSize = 44, SignSize = 26;

    /// <summary>The room for the sign of the key beside the face.</summary>
    private const float RoomForKey = 32;

    /// <summary>Where the player has dragged the face on this machine.</summary>
    private const string AcrossKey = "Chat.Face.x", DownKey = "Chat.Face.y";

    private readonly ButtonComponent button = new() { kind = ButtonKind.Bare, meaning = "Chat|Title", showOnStart = false };
    private readonly SpeakingFaceComponent face = new();
    private readonly KeyPrompt key = new(NotificationsManager.OpeningKey, NotificationsManager.OpeningButton);
    private ImageComponent microphone = null!;

    /// <summary>
    /// Where the face lies, from the right upper corner of the screen. At first it is on the lower edge of the header, where no page has a button.
    /// </summary>
    private Vector2 place = new(PlayerPrefs.GetFloat(AcrossKey, -FaceSize - 14), PlayerPrefs.GetFloat(DownKey, 74));
    private Vector2 grip;
    private LayoutWindow? below;

    /// <summary>Whether a window below leads to conversations itself.</summary>
    private bool isToldBelow;

    public FriendFaceScreen() => isOverlay = letsPointerThrough = true;

    private static Vector2 corner => new(WindowSystem.screen.width, 0);

    private static VoiceCalls calls => ChatManager.instance.calls;

    public override void OnInit()
    {
        base.OnInit();
        button.SetCallback(() =>
        {
            if (ChatManager.instance.urgent.current is { } talk) ChatScreen.Open(talk.room);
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

    protected override void BuildLayout(Ui ui)
    {
        (button.padding, button.box.minimum) = (0, Vector2.zero);
        button.Add(face.Size(FaceSize, FaceSize));
        microphone = face.Add(ui.Image("icon/microphone").Size(SignSize, SignSize).Align(Align.End, Align.End).Margin((0, 0, -8, -4)));
        face.Add(key);
        ui.Root(button);
    }

    protected override Rect PlaceOn(Rect screen)
    {
        var (wanted, most) = (corner + place, screen.size - Vector2.one * FaceSize);
        return new(float.Clamp(wanted.x, 0, most.x), float.Clamp(wanted.y, 0, most.y), FaceSize, FaceSize);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (ChatManager.instance.urgent.current is not { } talk)
        {
            Hide();
            return;
        }
        HearKey();
        var isCall = microphone.active = calls.room != null;
        if (talk.companion is { } friend) face.SetInfo(friend.avatarIndex, friend.avatarBorderIndex);
        face.Speak(calls.voice.otherLoudness);
        button.SetCount(isCall ? 0 : talk.unreadCount);
        if (below != WindowSystem.Current)
        {
            below = WindowSystem.Current;
            isToldBelow = WindowSystem.SeenWindows.Any(window => window is ChatScreen || window.FindDown<ChatButtonComponent>() != null);
        }
        var hasRoom = isCall || NotificationScreen.HasRoom(isTrifle: false);
        button.SetShown(!isToldBelow && hasRoom && WindowSystem.Find<MatchScreen>() is not { isGoingOn: true });
    }

    /// <summary>Listens to the key as long as the face is seen. A press that has only brought it to light was meant for something else.</summary>
    private void HearKey()
    {
        var isHeard = button.isVisible && NotificationsManager.GetList().Count == 0 && NotificationScreen.HasRoom(isTrifle: false);
        key.active = isHeard && LastDevice.isSelecting;
        if (position.x < RoomForKey) key.Align(Align.End, Align.Center).Margin((0, 0, -RoomForKey, 0));
        else key.Align(Align.Start, Align.Center).Margin((-RoomForKey, 0, 0, 0));
        if (isHeard && NotificationsManager.isKeyPressed) button.OnClick();
    }
}
