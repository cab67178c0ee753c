using Input = VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.HUD;

/// <summary>
/// The person who plays at this machine, and what they do with their hands. Whatever offers something to do asks for it, so it can't be
/// built in a match that people only watch.
/// </summary>
internal sealed record Controls(Player player, Input.Module input)
{
    /// <summary>None for replays, spectators, and matches that show something by themselves.</summary>
    public static Controls? Find(GameplayComponent gameplay)
        => gameplay is { actor: { } player, input: { } input } ? new(player, input) : null;
}
