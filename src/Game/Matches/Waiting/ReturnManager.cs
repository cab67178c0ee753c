using Stage.Windows;
using VL2.Managers;
using VL2.Online;
using VL2.UI;

namespace VL2.Matches;

/// <summary>Notices when a match goes on without the player, and asks them at once: the others wait only for a minute.</summary>
public sealed class ReturnManager : BaseManager<ReturnManager>
{
    /// <summary>The one of which the player knows.</summary>
    private LineManager.OngoingMatch? told;

    public override void UpdateTick(float deltaTime)
    {
        if (LineManager.instance.ongoingMatch is not { } match || match == told) return;
        if (HomeScreen.current is not { state: WindowState.Shown } home || WindowSystem.IsOpen<MatchScreen>()) return;
        told = match;
        WindowSystem.Show<ReturnScreen>(screen => screen.OnParametersPass(home.pictures, match));
    }
}
