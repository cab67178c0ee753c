using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;
using VL2.UI.Components;

namespace VL2.Chat;

/// <summary>All conversations that the player can open. Where somebody has spoken last stands first.</summary>
internal sealed class ConversationsComponent : WindowComponent
{
    private readonly ListComponent list = new() { template = () => new ConversationButtonComponent() };

    /// <summary>The muted people, at the end of the list, so that the player can change their mind.</summary>
    private readonly ListComponent muted = new() { template = () => new ConversationButtonComponent() };
    private readonly EmptyPageComponent nobody = new("waiting/bench", "Chat|NoFriends");
    private string? selected;

    public ConversationsComponent()
    {
        layout = LineLayout.Column(Theme.gap);
        var all = new Group { layout = LineLayout.Column(Theme.gap) };
        all.Add(list);
        all.Add(nobody);
        all.Add(muted);
        Add(new ScrollComponent(all).Grow());
    }

    /// <summary>Whether the player wants to say something, so that nobody is shown who doesn't listen.</summary>
    public bool onlyListeners { get; init; }

    /// <summary>Raised with the name of a conversation that the player wants to see.</summary>
    public event Action<string>? Chosen;

    /// <summary>Whether names are shown. Otherwise there is only room for faces.</summary>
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
            .. ChatManager.instance.talks.own.Where(talk => !onlyListeners || talk is { isOneSided: false, isClosed: false }),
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
