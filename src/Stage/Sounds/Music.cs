using KX.Content;
using KX.Engine;

namespace Stage.Sounds;

/// <summary>
/// Plays the current piece of music. A new piece starts only after the old one has faded out. A fanfare quickly fades out the music, which comes back
/// afterwards.
/// </summary>
internal sealed class Music(SoundBank bank)
{
    private const float FadingTime = 1.5f;
    private const float StoppingTime = 0.25f;

    /// <summary>Interrupted pieces, which continue when they are played again.</summary>
    private readonly Dictionary<SoundId, Performance> resting = [];
    private Performance? performance;
    private Performance? fanfare;
    private Fader fader;

    public void PlayOnce(SoundId piece, MusicScore score) => fanfare = new(piece, score, bank, isOnce: true);

    /// <summary>Mixes the next samples into the buffer.</summary>
    public void AddTo(Span<float> block, float volume, float fanfareVolume, Tap tap)
    {
        var wanted = fanfare == null ? Sound.music : default;
        var isWanted = performance?.piece == wanted;
        fader.Go(isWanted ? 1 : 0, fanfare == null ? FadingTime : StoppingTime, block);
        if (!isWanted && fader.height == 0) Begin(wanted);
        performance?.AddTo(block, volume * fader.height, tap);
        fanfare?.AddTo(block, fanfareVolume, tap);
        if (fanfare?.isOver == true) fanfare = null;
    }

    private void Begin(SoundId piece)
    {
        var last = performance;
        if (last != null && bank.FindScore(last.piece)!.goesOn) resting[last.piece] = last;
        var score = piece.isEmpty ? null : bank.FindScore(piece);
        if (resting.Remove(piece, out performance) && !score!.isOfBattle) return;
        var first = performance?.nextSection ?? (last == null ? 0 : ChooseFirst(score));
        performance = score == null ? null : new(piece, score, bank, first);
        if (performance != null) fader = new(1); // starts at full volume, or the first note would be lost
    }

    /// <summary>
    /// Returns the index of the section with which a piece starts when it replaces another piece. Battle music then starts with a random section, so
    /// that players don't hear its beginning far more often than the rest.
    /// </summary>
    private static int ChooseFirst(MusicScore? score)
        => score is { goesOn: true, isOfBattle: true } ? GlobalRandom.Range(0, score.sections.Length) : 0;
}
