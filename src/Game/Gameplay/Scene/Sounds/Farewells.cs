using KX.Content;
using Stage.Scene;

namespace VL2.Gameplay.Scene.Sounds;

/// <summary>Lets one hear that another player is beaten, gives up or is gone. The end of the whole match has a music of its own.</summary>
internal sealed class Farewells(GameplayComponent root) : Node
{
    private static readonly SoundId beaten = "match/beaten";

    private readonly HashSet<Player> gone = [];

    protected override void Update(float elapsed)
    {
        foreach (var player in root.battle.players.players)
        {
            if (!player.values.dead) gone.Remove(player); // a late command can bring somebody back
            else if (gone.Add(player) && !root.viewer.values.ended && !root.IsOwn(player)) root.PlaySound(beaten, null, null);
        }
    }
}
