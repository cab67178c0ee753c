using Stage.Drawing;
using Stage.Windows.Components;
using VL2.Database;

namespace VL2.Heroes;

/// <summary>Lets players try a hero at once.</summary>
internal sealed class TrialButtonComponent : ButtonComponent
{
    public TrialButtonComponent(Pictures pictures)
    {
        SetText("Hero|Try");
        SetIcon("icon/sword");
        SetCallback(() => Training.Begin(pictures, hero!));
    }

    public HeroInfo? hero { get; set; }
}
