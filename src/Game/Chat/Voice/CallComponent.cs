using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Input;
using VL2.Managers;
using VL2.Profiles;

namespace VL2.Chat;

/// <summary>The controls of a call with a friend, with indicators of who is speaking. Hidden without a call.</summary>
internal sealed class CallComponent : PanelComponent
{
    private const float VolumeWidth = 100, SignSize = 30;

    private readonly SpeakerPortraitComponent other = new(), self = new();
    private readonly TextComponent words = new() { role = TextRole.Strong, maxLines = 2, bestFit = true };
    private readonly ButtonComponent accept = new() { kind = ButtonKind.Next }, talk = new(), stop = new();
    private readonly CheckboxComponent alwaysOn = new();
    private readonly SliderComponent volume = new();
    private readonly Group loudness = new() { layout = LineLayout.Row(0) };

    public CallComponent() : base(PanelKind.Wood)
    {
        (layout, padding) = (LineLayout.Row(Theme.gap), (Theme.gap, 10, Theme.gap, 16));
        Add(other);
        Add(new Group().Grow()).Add(words.Align(Align.Stretch, Align.Center));
        volume.SetRange(0, 1, wholeSteps: false);
        volume.SetCallback(SetVolume);
        Add(loudness.Align(Align.Center)).Add(new ImageComponent { picture = "icon/loudspeaker" }.Size(SignSize, SignSize).Align(Align.Center));
        loudness.Add(volume.Width(VolumeWidth).Align(Align.Center));
        alwaysOn.SetText("Voice|AlwaysOn");
        alwaysOn.SetCallback(isOn => voice.isAlwaysOn = isOn);
        Add(alwaysOn.Align(Align.Center));
        talk.SetIcon("icon/microphone");
        talk.PointerDown += () => voice.isButtonHeld = true;
        talk.PointerUp += () => voice.isButtonHeld = false;
        talk.SetCallback(() => Tips.Explain(talk, "Voice|Hold"));
        talk.Add(new KeyPrompt(VoiceChat.TalkKey, PadButton.None).Margin((0, -18, -16, 0)).Align(Align.End, Align.Start));
        Add(self);
        Add(talk.Align(Align.Center));
        accept.SetIcon("icon/check");
        Add(accept.Align(Align.Center));
        stop.SetIcon("icon/close");
        Add(stop.Align(Align.Center));
    }

    /// <summary>Whether to hide the player's portrait and the button to hold for speaking.</summary>
    public bool isSmall { get; init; }

    private static VoiceCalls calls => ChatManager.instance.calls;

    private static VoiceChat voice => calls.voice;

    /// <summary>Shows the player's current call, for windows that don't belong to a chat.</summary>
    public void Follow()
    {
        this.WhileShown(() => ChatManager.instance.Changed += Refresh, () => ChatManager.instance.Changed -= Refresh);
        Refresh();

        void Refresh()
        {
            if (calls.room is { } room) SetInfo(ChatManager.instance.talks.Get(room));
            else active = false;
        }
    }

    public void SetInfo(Conversation conversation)
    {
        var (isHere, isRequested) = (calls.room == conversation.room, calls.IsRequested(conversation.room));
        active = conversation is { companion: not null, isClosed: false } && (isHere || isRequested);
        if (!active) return;
        var isTalking = isHere && calls.isTalking;
        other.SetInfo(conversation.companion!.avatarIndex, conversation.companion.avatarBorderIndex);
        self.SetInfo(SocialUtils.player.avatarIndex, SocialUtils.player.avatarBorderIndex);
        words.active = !isTalking || !voice.hasMicrophone;
        words.SetText(isTalking ? "Voice|NoMicrophone" : isRequested ? "Voice|Requested" : "Voice|Waiting");
        accept.active = isRequested && !isTalking;
        loudness.active = isTalking;
        alwaysOn.active = isTalking && voice.hasMicrophone;
        self.active = talk.active = alwaysOn.active && !isSmall;
        alwaysOn.SetWithoutNotify(voice.isAlwaysOn);
        volume.SetWithoutNotify(UsersManager.instance.settings.voiceChatVolume);
        accept.SetCallback(() => calls.Start(conversation.room));
        stop.SetCallback(() =>
        {
            calls.Stop(conversation.room);
            SetInfo(conversation);
        });
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        other.SetLoudness(voice.otherLoudness);
        self.SetLoudness(voice.ownLoudness);
    }

    private static void SetVolume(float volume)
    {
        UsersManager.instance.settings.voiceChatVolume = volume;
        UsersManager.instance.Save();
    }
}

/// <summary>The portrait of a person, with a ring that grows with the volume of their voice.</summary>
internal sealed class SpeakerPortraitComponent : WindowComponent
{
    private const float PortraitSize = 50, MinShine = 3, Shine = 7;

    private readonly ProfileAvatarComponent face = new();
    private float loudness;

    public SpeakerPortraitComponent()
    {
        this.Size(PortraitSize, PortraitSize).Align(Align.Center);
        Add(face);
    }

    public override string? description => loudness > 0 ? "speaks" : null;

    public void SetInfo(int avatar, int border) => face.SetInfo(avatar, border);

    /// <param name="loudness">The volume from 0 to 1.</param>
    public void SetLoudness(float loudness) => this.loudness = loudness;

    protected override void Draw(Painter painter)
    {
        if (loudness <= 0) return;
        var ring = rect.Inset(-MinShine - Shine * loudness);
        painter.Fill(ring, Theme.accent, ring.width / 2);
        painter.Stroke(ring, Theme.outline, Theme.line, ring.width / 2);
    }
}
