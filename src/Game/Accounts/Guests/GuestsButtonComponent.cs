using Stage.Windows;
using Stage.Windows.Components;
using VL2.UI.Popups;

namespace VL2.Accounts;

/// <summary>Counts the friends who play on this machine, as long as there are any. A press tells who they are.</summary>
public sealed class GuestsButtonComponent : ButtonComponent
{
    public GuestsButtonComponent()
    {
        SetIcon("icon/portrait");
        SetCallback(() => WindowSystem.Show<InfoScreen>(box => box.OnParametersPass("Guests|Here", GuestsManager.instance.Describe())));
    }

    public override void OnInit()
    {
        base.OnInit();
        GuestsManager.instance.Changed += Refresh;
        Refresh();
    }

    protected override void OnDestroyed()
    {
        GuestsManager.instance.Changed -= Refresh;
        base.OnDestroyed();
    }

    private void Refresh()
    {
        var guests = GuestsManager.instance.guests;
        active = guests.Length > 0;
        SetCount(guests.Length);
        motion.Hop();
    }
}
