/*
 * Judges a decided match by its winner: true if the flag for that side is set, null while there is
 * no winner.
 */
namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>The match is decided.</summary>
public sealed class EmotionEndGame : EmotionCondition
{
    public bool gorvakWin;
    public bool gorvakLose;

    internal override bool? Judge(GorvakBoss gorvak, in GorvakEvent happened)
        => happened.winner is { } winner ? (gorvakWin && winner == gorvak.bot) || (gorvakLose && winner == gorvak.player) : null;
}
