using KX.Content;
using KX.Engine;

namespace Stage.Sounds;

/// <summary>
/// Plays the piece that is wanted now. Another one begins only when the old one has faded away. A fanfare silences it at once, and then it begins
/// anew.
/// </summary>
internal sealed class Music(SoundBank bank)
{
    private const float FadingTime = 1.5f;
    private const float StoppingTime = 0.25f;

    /// <summary>The pieces that will go on where they were.</summary>
    private readonly Dictionary<SoundId, Performance> resting = [];
    private Performance? performance;
    private Performance? fanfare;
    private Fader fader;

    public void PlayOnce(SoundId piece, Score score) => fanfare = new(piece, score, bank, isOnce: true);

    /// <summary>Adds what comes next to the buffer.</summary>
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
        if (performance != null) fader = new(1); // the first note is to be heard
    }

    /// <summary>
    /// Chooses the section with which a piece begins after another one. Where a battle's music was on another evening is forgotten, so it begins
    /// anywhere: otherwise people would know its first minute by heart, and hardly its last. Only after silence it begins at its beginning: there
    /// somebody listens to the piece itself.
    /// </summary>
    private static int ChooseFirst(Score? score)
        => score is { goesOn: true, isOfBattle: true } ? GlobalRandom.Range(0, score.sections.Length) : 0;
}
