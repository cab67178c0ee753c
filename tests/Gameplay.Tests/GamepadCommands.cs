using Stage.Input;
using Stage.Testing;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;

namespace Gameplay.Tests;

/// <summary>Gives commands with nothing but a gamepad.</summary>
internal sealed class GamepadCommands(Driver driver, GameplayComponent match)
{
    private PlayerInput controls => match.playerInput!;

    /// <param name="share">The button for the share of units to send.</param>
    public void Send(PointInfo from, PointInfo to, PadButton share)
    {
        if (!Choose(from)) return;
        driver.HoldPad(PadButton.RightTrigger);
        if (Lead(to, () => (controls.gesture as OrderGesture)?.target)) driver.PressPad(share);
        driver.ReleasePad(PadButton.RightTrigger);
    }

    /// <returns>Whether the building could be selected with the stick.</returns>
    public bool Choose(PointInfo own) => Lead(own, () => controls.selection.points.FirstOrDefault());

    /// <summary>Pushes the stick towards a building until that building is selected or targeted.</summary>
    private bool Lead(PointInfo wanted, Func<PointInfo?> findMeant)
    {
        for (var tries = 0; tries < 5; tries++)
        {
            var meant = findMeant();
            if (meant == null || meant == wanted) return meant == wanted;
            var way = wanted.position - meant.position;
            driver.PushStick(new(way.x, -way.y), way.magnitude / 900);
        }
        return findMeant() == wanted;
    }
}
