/*
 * Opens the waiting screen in one of two ways: a battle setup is passed to a new screen as a local
 * match, a spectator's wish goes to WaitingScreen.Watch.
 */
using Stage.Drawing;
using Stage.Windows;
using VL2.Gameplay;
using VL2.ServerApi;

namespace VL2.Matches;

/// <summary>Behind it lies the <see cref="WaitingScreen"/>.</summary>
internal sealed class WaitingDoor : MatchDoor
{
    protected override void Lead(Pictures pictures, BattleSetup setup)
        => WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(pictures, setup));

    protected override void Lead(Pictures pictures, SpectateTO wish) => WaitingScreen.Watch(pictures, wish);
}
