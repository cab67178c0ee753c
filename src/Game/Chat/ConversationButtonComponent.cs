using KX.Content;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>The entry of a chat in the list, with its last message and the number of unread messages.</summary>
internal sealed class ConversationButtonComponent : ButtonComponent
{
    private const float PortraitSize = 50, MutedAlpha = 0.5f;

    private readonly Group person;
    private readonly ProfileAvatarComponent avatar = new();
    private readonly OnlineIndicatorComponent presence = new();
    private readonly Group texts;
    private readonly PremiumUsernameComponent title = new() { role = TextRole.Strong };
    private readonly TextComponent preview = new() { role = TextRole.Small, maxLines = 1, isPlainText = true, isPreview = true };
    private int unread;

    public ConversationButtonComponent()
    {
        (kind, layout, padding) = (ButtonKind.Card, LineLayout.Row(Theme.gap, Align.Center), (14, 6, 14, 14));
        icon.Size(PortraitSize, PortraitSize);
        person = Add(new Group().Size(PortraitSize, PortraitSize).Align(Align.Center));
        person.Add(avatar);
        person.Add(presence.Size(OnlineIndicatorComponent.Size, OnlineIndicatorComponent.Size).Align(Align.End, Align.End));
        texts = Add(new Group { layout = LineLayout.Column(2) }.Grow().Align(Align.Stretch, Align.Center));
        texts.Add(title);
        texts.Add(preview);
    }

    public override string description => $"button \"{title.text}\"{(unread > 0 ? $" ({unread})" : "")}";

    public void SetInfo(Conversation conversation, bool isOpen, bool showsNames)
    {
        person.active = conversation.companion != null;
        presence.userId = conversation.isOneSided ? 0 : conversation.companion?.userId ?? 0;
        title.isGolden = false;
        if (conversation.companion is { } friend)
        {
            SetIcon(default);
            ShowPerson(friend);
        }
        else
        {
            var (sign, name) = DescribeRoom(conversation.room);
            SetIcon(sign);
            title.SetText(name);
        }
        texts.active = showsNames;
        preview.SetText(() => conversation.newest is { } newest ? ChatMessageText.Summarize(newest)
            : conversation.companion?.isAdministrator == true ? Localization.Get("Profile|Administrator") : "");
        preview.active = preview.text != "";
        SetCount(unread = conversation.unreadCount, BadgeKind.Info);
        SetColor(isOpen ? Theme.chalk : null);
    }

    /// <summary>Shows a muted person. A press offers to unmute them.</summary>
    public void SetMuted(RoomsList.Item person, bool showsNames)
    {
        ShowPerson(person);
        texts.active = showsNames;
        preview.SetText("Chat|Muted");
        avatar.alpha = MutedAlpha;
        SetCallback(() => ChatMemberScreen.Open(person.userId, title.text, person.premiumFlag));
    }

    private void ShowPerson(RoomsList.Item person)
    {
        avatar.SetSpeaker(person.userId, person.avatarIndex, person.avatarBorderIndex);
        title.SetInfo(person.name ?? "", person.premiumFlag);
    }

    private static (PictureId sign, LocalizationKey name) DescribeRoom(string room)
    {
        if (ChatRoomName.IsTeam(room)) return ("icon/allies", "Chat|Team");
        return ChatRoomName.IsRoom(room) ? ("icon/map", "Chat|Room") : ("icon/home", "Chat|Everybody");
    }
}

/// <summary>A green dot on the portrait of a friend who is online.</summary>
internal sealed class OnlineIndicatorComponent : WindowComponent
{
    public const float Size = 16;

    /// <summary>The friend's id; 0 for none.</summary>
    public long userId { get; set; }

    public override string? description => isOnline ? "is there" : null;

    private bool isOnline => userId != 0 && FriendsManager.GetState(userId) != OnlineState.Offline;

    protected override void Draw(Painter painter)
    {
        if (!isOnline) return;
        painter.Fill(rect, Theme.good, size.x / 2);
        painter.Stroke(rect, Theme.outline, Theme.line, size.x / 2);
    }
}
