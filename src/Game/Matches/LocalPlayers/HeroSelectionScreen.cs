using KX;
using Stage.Input;
using Stage.Windows;
using VL2.UI;
using VL2.UI.Prompts;

namespace VL2.Matches;

/// <summary>Several players at one machine choose their heroes at the same time. The match begins when all have confirmed their choice.</summary>
public sealed partial class HeroSelectionScreen : Container
{
    private Chooser[] choosers = [];

    /// <summary>
    /// Whether all players are ready. The page then stays open until the match covers it. If it closed at once, the page behind it would be visible
    /// for a moment.
    /// </summary>
    private bool isOver;

    internal override ButtonPrompt[] ownPrompts => [new(choosers[0].isReady ? "Sofa|Wait" : "Sofa|Ready", PadButton.South)];

    public void OnParametersPass(Chooser[] choosers) => this.choosers = choosers;

    /// <summary>Whether this gamepad controls the page. A guest's gamepad controls only the guest's own choice.</summary>
    public override bool IsControlledBy(Pad pad) => !pad.isTaken && base.IsControlledBy(pad);

    public override void OnInit()
    {
        base.OnInit();
        ready.SetCallback(() => Turn(choosers[0]));
    }

    /// <summary>Handles the first player's keys. The buttons of their gamepad also arrive here as keys.</summary>
    public override bool OnKey(Key key, bool repeated)
    {
        if (state != WindowState.Shown) return true;
        Vector2 delta = key switch
        {
            Key.Left => new(-1, 0),
            Key.Right => new(1, 0),
            Key.Up => new(0, -1),
            Key.Down => new(0, 1),
            _ => Vector2.zero,
        };
        if (delta != Vector2.zero) Move(choosers[0], delta);
        else if (key != Key.Enter) return base.OnKey(key, repeated);
        else if (!repeated) Turn(choosers[0]);
        return true;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (WindowSystem.Current != this || state != WindowState.Shown) return;
        if (isOver)
        {
            Hide(); // the waiting screen has closed without a match
            return;
        }
        foreach (var guest in choosers.Where(chooser => chooser.pad != null))
        {
            if (guest.ReadStep() is var delta && delta != Vector2.zero) Move(guest, delta);
            if (guest.pad!.WentDown(PadButton.South)) Turn(guest);
        }
        ready.SetText(choosers[0].isReady ? "Sofa|Wait" : "Sofa|Ready");
        isOver = Array.TrueForAll(choosers, chooser => chooser.isReady);
        if (isOver) End();
    }

    private void Move(Chooser chooser, Vector2 delta) => chooser.hero = grid.FindNext(chooser.hero, delta);

    /// <summary>Toggles whether a player is ready. They can change their mind while others are still choosing.</summary>
    private static void Turn(Chooser chooser) => chooser.isReady = !chooser.isReady;
}
