using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>A message in a speech bubble. The player's own messages are on the right.</summary>
internal sealed class ChatMessageComponent : WindowComponent
{
    private const float PortraitSize = 46, OtherSide = 60;

    private readonly TextComponent time = new() { role = TextRole.Small, textAlign = Stage.Drawing.TextAlign.Center };
    private readonly PortraitButton portrait = new();
    private readonly BubbleComponent bubble = new();
    private readonly Group side;

    public ChatMessageComponent()
    {
        layout = LineLayout.Column(6);
        Add(time);
        var row = Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        side = row.Add(new Group().Width(PortraitSize));
        side.Add(portrait.Size(PortraitSize, PortraitSize).Align(Align.Start));
        row.Add(new Group().Grow()).Add(bubble);
    }

    /// <param name="isLater">Whether to show the message's time, because it is the first message or came long after the previous one.</param>
    /// <param name="isFirst">Whether the message is the first in a group of consecutive messages from the same person.</param>
    public void SetInfo(ChatMessage entry, bool isLater, bool isFirst)
    {
        var message = entry.message;
        var isOwn = LocalPlayerIds.IsLocal(message.senderId);
        time.active = isLater;
        if (isLater) time.SetText(() => TimeManager.DateTimeToText(TimeManager.JavaTimeStampToDateTime(1000 * message.ts)));
        side.active = !isOwn;
        portrait.active = isFirst;
        portrait.SetInfo(message);
        bubble.SetInfo(entry, isOwn, isFirst);
        bubble.Align(isOwn ? Align.End : Align.Start, Align.Start)
            .Margin(isOwn ? (OtherSide, 0, 12, 0) : (4, 0, OtherSide, 0));
    }

    /// <summary>Calculates the height for a width. Measures all parts again, so that this also works outside a window.</summary>
    public float FindHeight(float width)
    {
        ForgetAllSizes();
        return Measure(new(width, float.PositiveInfinity)).y;
    }

    /// <summary>The sender's portrait. It opens a window in which the player can mute the sender or open their profile.</summary>
    private sealed class PortraitButton : ButtonComponent
    {
        private readonly ProfileAvatarComponent avatar = new();
        private string speaker = "";

        public PortraitButton()
        {
            kind = ButtonKind.Bare;
            layout = StackLayout.instance;
            padding = 0;
            box.minimum = default;
            Add(avatar);
        }

        public override string description => $"button \"{speaker}\"";

        public void SetInfo(ChatMsg message)
        {
            speaker = PremiumUsernameComponent.GetCaption(message.sender);
            avatar.SetSpeaker(message.senderId, message.avatarIndex, message.avatarBorderIndex);
            SetCallback(() => ChatMemberScreen.Open(message.senderId, speaker, message.premiumFlag));
        }
    }
}
