using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;
using VL2.UI;

namespace VL2.Events.Battles;

/// <summary>A button that leads to the next battle. By default it opens the main menu's page for battles.</summary>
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

    /// <summary>Shows the price of the event's battle, if there is one.</summary>
    public void SetPrice(CurrentEvent current) => price.SetInfo(current.battlePrice);
}
