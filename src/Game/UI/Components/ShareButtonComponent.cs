using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.UI.Components;

/// <summary>
/// Lets the player show something of the game to others, in a conversation that they choose. Somebody who is alone has no use for the button.
/// </summary>
public sealed class ShareButtonComponent : ButtonComponent
{
    private const float Size = 30;

    /// <param name="isSmall">Whether the button stands among words.</param>
    public ShareButtonComponent(bool isSmall = false)
    {
        SetIcon("icon/chat");
        meaning = "Sign|Share";
        if (isSmall)
        {
            kind = ButtonKind.Bare;
            padding = 4;
            box.minimum = default;
            icon.Size(Size, Size);
        }
        this.Align(Align.Center);
    }

    /// <param name="command">The kind of thing: one of <see cref="ChatCommand"/>.</param>
    /// <param name="number">The number by which the server or the records know the thing.</param>
    /// <param name="moment">The moment of a match, in ticks; 0 for all of it.</param>
    public void SetThing(string command, long number, long moment = 0)
    {
        active = number > 0 && HomeScreen.current is { hasCompany: true };
        SetCallback(() => HomeScreen.current?.Share(ChatCommand.Show(command, number, moment)));
    }
}
