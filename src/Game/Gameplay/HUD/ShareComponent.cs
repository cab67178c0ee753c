using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Input;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>How much of a garrison somebody's next order sends, where there is no room for all choices. A press leads to the next of them.</summary>
internal sealed class ShareComponent : ButtonComponent
{
    private readonly PlayerInput person;
    private float shown;

    public ShareComponent(PlayerInput person)
    {
        this.person = person;
        (layout, padding, skipsNavigation, sound) = (StackLayout.instance, (4, 4, 6, 12), true, default);
        SetIcon(person.player.GetSoldier().picture);
        icon.Size(50, 50).Margin((-12, -14, 0, 0)).Align(Align.Start, Align.Center);
        label.Margin((28, 0, 0, 0));
        SetCallback(() => person.share.SetPercent(person.share.percent < 1 ? person.share.percent + 0.25f : 0.25f));
        this.Size(100, 60);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var side = person.player.info.GetPalette()!.flagColor;
        icon.ownerColor = side;
        SetColor(side);
        if (shown == person.share.percent) return;
        shown = person.share.percent;
        SetValue($"{shown * 100}%");
        motion.Hop();
    }
}
