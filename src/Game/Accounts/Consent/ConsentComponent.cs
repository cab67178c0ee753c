using Stage.Windows.Components;

namespace VL2.Accounts;

/// <summary>A checkbox to change the answer given in the <see cref="GDPRScreen"/>. Hidden if the server collects no usage statistics.</summary>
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
        active = ConsentManager.instance.isRequired;
        SetWithoutNotify(ConsentManager.instance.isGiven);
    }
}
