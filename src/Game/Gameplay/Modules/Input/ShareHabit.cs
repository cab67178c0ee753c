using VL2.Managers;

namespace VL2.Gameplay.Modules.Input;

/// <summary>
/// Finds out which share of a garrison the player means to send, in later matches too: one with which several orders in a row were given.
/// Who has pressed a wrong key notices before.
/// </summary>
internal sealed class ShareHabit
{
    private const int Orders = 5;

    private float share;
    private int ordersInRow;

    public void OnSent(float share)
    {
        ordersInRow = share == this.share ? ordersInRow + 1 : 1;
        this.share = share;
        var settings = UsersManager.instance.settings;
        if (ordersInRow == Orders && settings.saveArmyPercentIndex) settings.SetArmyPercentIndex(share);
    }
}
