using KX.Content;

namespace Stage.Sounds;

/// <summary>Plays the piece that is wanted now. Another one begins only when the old one has faded away.</summary>
internal sealed class Music(SoundBank bank)
{
    private const float FadingTime = 1.5f;

    private Performance? performance;
    private Fader fader;

    /// <summary>Adds what comes next to the buffer.</summary>
    public void AddTo(Span<float> block, float volume)
    {
        var wanted = Sound.music;
        var isWanted = performance?.piece == wanted;
        fader.Go(isWanted ? 1 : 0, FadingTime, block);
        if (!isWanted && fader.height == 0) performance = Begin(wanted);
        performance?.AddTo(block, volume * fader.height);
    }

    private Performance? Begin(SoundId piece) => !piece.isEmpty && bank.FindScore(piece) is { } score ? new(piece, score, bank) : null;
}
