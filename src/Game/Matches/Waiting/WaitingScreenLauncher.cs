using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.Heroes;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Matches;

/// <summary>Opens the <see cref="WaitingScreen"/> for other parts of the game.</summary>
internal sealed class WaitingScreenLauncher : MatchLauncher
{
    protected override void Open(Pictures pictures, BattleSetup setup, Action? onSeen)
        => WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(pictures, setup), _ => onSeen?.Invoke());

    protected override void Begin(Pictures pictures, MapHeader map, ModType mode)
    {
        var parameters = new OfflineMatchDeck(HeroesManager.instance.chosen).ToParameters(map);
        parameters.aiComplexity = MatchOptions.complexity;
        var match = LocalPlayerSeat.Take(map, GlobalRandom.Range(1, int.MaxValue), parameters, new() { id = LocalPlayerIds.UserId },
            LocalPlayerSeat.FindFirst(map));
        match.winMode = mode;
        GuestSeats.Assign(map, match, match.connectedPlayers);
        WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(pictures, parameters, match));
    }

    protected override void OpenSpectated(Pictures pictures, SpectateTO request) => OnlinePlay.Watch(pictures, request);
}
