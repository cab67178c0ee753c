using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI;

namespace VL2.Chat;

/// <summary>
/// Shows the friend in a call on all pages that say nothing of it, since they may hear the player there, too. A press leads to the conversation, and
/// whoever wants to see what lies below drags the face aside.
/// </summary>
public sealed class CallScreen : Container
{
    private const float FaceSize = 44, SignSize = 26;

    private readonly ButtonComponent button = new() { kind = ButtonKind.Bare, meaning = "Chat|Title", showOnStart = false };
    private readonly SpeakingFaceComponent face = new();

    /// <summary>
    /// Where the face lies, from the right upper corner of the screen. At first it is on the lower edge of the header, where no page has a button.
    /// </summary>
    private Vector2 place = new(-FaceSize - 4, 74);
    private Vector2 grip;
    private LayoutWindow? below;

    /// <summary>Whether the window below says itself that there is a call.</summary>
    private bool isToldBelow;

    public CallScreen() => isOverlay = letsPointerThrough = true;

    private static Vector2 corner => new(WindowSystem.screen.width, 0);

    private static VoiceChat voice => ChatManager.instance.voice;

    public override void OnInit()
    {
        base.OnInit();
        button.SetCallback(ChatScreen.OpenNews);
    }

    public override bool OnDragBegin(PointerEvent press, PointerEvent move)
    {
        grip = press.position - position;
        return true;
    }

    public override void OnDragged(PointerEvent move) => place = move.position - grip - corner;

    protected override void BuildLayout(Ui ui)
    {
        (button.padding, button.box.minimum) = (0, Vector2.zero);
        button.Add(face.Size(FaceSize, FaceSize));
        face.Add(ui.Image("icon/microphone").Size(SignSize, SignSize).Align(Align.End, Align.End).Margin((0, 0, -8, -4)));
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
        if (voice.room is not { } room)
        {
            Hide();
            return;
        }
        if (ChatManager.instance.Get(room).companion is { } friend) face.SetInfo(friend.avatarIndex, friend.avatarBorderIndex);
        face.Speak(voice.otherLoudness);
        if (below != WindowSystem.Current)
        {
            below = WindowSystem.Current;
            isToldBelow = below is ChatScreen || below?.FindDown<ChatButtonComponent>() != null;
        }
        button.SetShown(!isToldBelow && WindowSystem.Find<MatchScreen>() is not { isGoingOn: true });
    }
}
