using VL2.Managers.Multiplayer;

namespace VL2.Gameplay;

public sealed partial class Battle
{
    public Matching.SpectatorConnectionInfo? spectatorConnection => null;

    public IEnumerable<Matching.PlayerConnectionInfo> activePlayers => setup.matchingResult.connectedPlayers.Where(player => !player.isBot).Take(1);

    public void Victory(int channelIdx, bool eraseCallback) => throw new NotImplementedException($"{channelIdx} {eraseCallback}");

    public void Defeat(int channelIdx, Results.DefeatStatus reason) => throw new NotImplementedException($"{channelIdx} {reason}");
}
