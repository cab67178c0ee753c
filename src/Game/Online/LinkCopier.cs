using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Online;

/// <summary>
/// Copies a link, and shows a tooltip about it at the pressed button. While the player's own server is closed to others, friends can't use the link.
/// The tooltip then offers to open the server.
/// </summary>
public static class LinkCopier
{
    public static void Copy(WindowObject button, LinkTarget target, long id) => Copy(button, $"{ShareLink.To(target, id)}");

    /// <param name="onUsable">Called as soon as friends can use the link.</param>
    public static void Copy(WindowObject button, string link, Action? onUsable = null)
    {
        var news = ShareLink.Copy(link);
        if (ChosenServer.isClosedToFriends)
        {
            Tips.Explain(button, AskForFriends(() => Copy(button, link, onUsable)));
            return;
        }
        Tips.Explain(button, news);
        onUsable?.Invoke();
    }

    /// <param name="onOpen">Called after the player has opened the server to friends.</param>
    private static Group AskForFriends(Action onOpen)
    {
        var content = new Group { layout = LineLayout.Column(Theme.smallGap) };
        content.Add(new TextComponent()).SetText("Link|Alone");
        var open = content.Add(new ButtonComponent { isEssential = true }.Align(Align.Center));
        open.SetText("Link|LetIn");
        open.SetCallback(() =>
        {
            ChosenServer.own!.isOpen = true;
            open.window?.Hide();
            onOpen();
        });
        return content;
    }
}
