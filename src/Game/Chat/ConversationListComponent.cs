using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;
using VL2.UI.Components;

namespace VL2.Chat;

/// <summary>The list of chats, followed by muted people.</summary>
internal sealed class ConversationListComponent : WindowComponent
{
    private readonly ListComponent list = new() { template = () => new ConversationButtonComponent() };

    /// <summary>Muted people at the end of the list, where the player can unmute them.</summary>
    private readonly ListComponent muted = new() { template = () => new ConversationButtonComponent() };
    private readonly EmptyPageComponent nobody = new("waiting/bench", "Chat|NoFriends");
    private string? selected;

    public ConversationListComponent()
    {
        layout = LineLayout.Column(Theme.gap);
        var all = new Group { layout = LineLayout.Column(Theme.gap) };
        all.Add(list);
        all.Add(nobody);
        all.Add(muted);
        Add(new ScrollComponent(all).Grow());
    }

    /// <summary>Whether to list only the chats in which the player can write.</summary>
    public bool onlyWritable { get; init; }

    /// <summary>Raised with the name of the selected chat.</summary>
    public event Action<string>? Chosen;

    /// <summary>Whether names are shown. Otherwise there is only room for portraits.</summary>
    public bool showsNames
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (selected != null) SetInfo(selected);
        }
    } = true;

    public void SetInfo(string selected)
    {
        this.selected = selected;
        Conversation[] shown =
        [
            ChatManager.instance.talks.Get(ChatRoomName.Common),
            .. ChatManager.instance.talks.own.Where(conversation => !onlyWritable || conversation is { isOneSided: false, isClosed: false }),
        ];
        list.Fill<ConversationButtonComponent>(shown.Length, (button, index) =>
        {
            button.SetInfo(shown[index], shown[index].room == selected, showsNames);
            button.SetCallback(() => Chosen?.Invoke(shown[index].room));
        });
        var silent = ChatManager.instance.talks.muted;
        muted.Fill<ConversationButtonComponent>(silent.Length, (button, index) => button.SetMuted(silent[index], showsNames));
        nobody.active = shown.Length == 1 && silent.Length == 0 && showsNames;
    }
}
