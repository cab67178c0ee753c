using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;
using VL2.UI;

namespace VL2.Events.Battles;

/// <summary>
/// Leads to the next battle: if nothing else is said to one of any kind, as where all of them bring the tokens of an event.
/// </summary>
internal sealed class FightButtonComponent : ButtonComponent
{
    private readonly CostComponent price = new();

    public FightButtonComponent()
    {
        kind = ButtonKind.Next;
        SetText("Event|Fight");
        SetIcon("icon/sword");
        Add(price.Align(Align.Center));
        SetCallback(() => HomeScreen.current?.Open(HomeScreen.Play));
    }

    /// <summary>Shows what a battle of the event costs, if it does.</summary>
    public void SetPrice(CurrentEvent current) => price.SetInfo(current.battlePrice);
}
