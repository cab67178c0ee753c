using KX.Content;
using Stage.Scene;

namespace VL2.Gameplay.Scene.Sounds;

/// <summary>Plays a sound when another player is defeated, unless the match is already over for the local player.</summary>
internal sealed class DefeatSounds(GameplayComponent root) : Node
{
    private static readonly SoundId beaten = "match/beaten";

    private readonly HashSet<Player> gone = [];

    protected override void Update(float elapsed)
    {
        foreach (var player in root.battle.players.players)
        {
            if (!player.values.dead) gone.Remove(player); // a late command can undo a defeat
            else if (gone.Add(player) && !root.viewer.values.ended && !root.IsOwn(player)) root.PlaySound(beaten, null, null);
        }
    }
}
