using Stage.Windows.Components;
using VL2.UI;

namespace VL2.Events.Battles;

/// <summary>
/// Leads to the next battle: if nothing else is said to one of any kind, as where all of them bring the tokens of an event.
/// </summary>
internal sealed class FightButtonComponent : ButtonComponent
{
    public FightButtonComponent()
    {
        kind = ButtonKind.Next;
        SetText("Event|Fight");
        SetIcon("icon/sword");
        SetCallback(() => HomeScreen.current?.Open(HomeScreen.Play));
    }
}
