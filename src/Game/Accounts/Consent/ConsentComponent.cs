using Stage.Windows.Components;

namespace VL2.Accounts;

/// <summary>Changes the answer to the question of the <see cref="GDPRScreen"/>. The box is only there where a server asks.</summary>
public sealed class ConsentComponent : CheckboxComponent
{
    public ConsentComponent()
    {
        SetText("GDPR|Setting");
        SetCallback(state => ConsentManager.instance.isGiven = state);
        Refresh();
    }

    public void Refresh()
    {
        active = ConsentManager.instance.isAsked;
        SetSilently(ConsentManager.instance.isGiven);
    }
}
