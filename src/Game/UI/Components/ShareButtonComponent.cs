using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.UI.Components;

/// <summary>Shares a match, a map, a card or an article in a chat that the player chooses.</summary>
public sealed class ShareButtonComponent : ButtonComponent
{
    private const float Size = 30;

    /// <param name="isSmall">Whether the button is part of a line of text.</param>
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

    /// <param name="command">The type of the object: one of the constants in <see cref="ChatCommand"/>.</param>
    /// <param name="number">The id of the object, on the server or in the records.</param>
    /// <param name="moment">A moment of a match, in ticks; 0 for the whole match.</param>
    public void SetThing(string command, long number, long moment = 0)
    {
        active = number > 0 && HomeScreen.current is { hasContacts: true };
        SetCallback(() => HomeScreen.current?.Share(ChatCommand.Show(command, number, moment)));
    }
}
