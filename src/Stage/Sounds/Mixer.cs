using KX.Content;
using KX.Engine;

namespace Stage.Sounds;

/// <summary>Mixes sound effects and music. The number of effects playing at once is limited.</summary>
public sealed class Mixer(SoundBank bank)
{
    /// <summary>The factor by which the mix is amplified before the limiter.</summary>
    public const float Gain = 3.6f;

    private const int MaxVoices = 32;
    private const int MaxVoicesPerSound = 4;

    /// <summary>The most copies of one crowd sound that may wait for their start.</summary>
    private const int MaxWaiting = 6;

    /// <summary>The share of a sound with echo that is sent to the room's reverb.</summary>
    private const float Echo = 0.25f;

    /// <summary>Seconds until the last echo has faded.</summary>
    private const float LongestEcho = 2;

    /// <summary>Seconds from silence to the full volume when the player changes the volume.</summary>
    private const float Turning = 0.15f;

    /// <summary>Samples mixed in one step. Volumes change from step to step.</summary>
    private const int Block = 256;

    private readonly Lock mixLock = new(); // the sound device mixes on a thread of its own
    private readonly List<PlayingSound> playingSounds = [];
    private readonly Dictionary<RenderedSound, double> lastTimes = [];
    private readonly Music music = new(bank);
    private readonly Room room = new();
    private readonly Ducking ducking = new();
    private readonly Limiter limiter = new();
    private readonly Tap tap = new();
    private Fader background = new(1);
    private Fader effectsVolume = new(Sound.effectsVolume);
    private Fader musicVolume = new(Sound.musicVolume);
    private double time;
    private double silentAt;

    /// <summary>Whether the music is lowered because the effects are loud.</summary>
    public bool isMusicDucked => ducking.isDucking;

    /// <summary>Raised for each sound that is skipped, because it repeats too soon or too many sounds are playing.</summary>
    public event Action<SoundId>? Dropped;

    /// <summary>Registers a listener that receives the samples of each sound separately, at the volume before the limiter.</summary>
    public void Listen(Action<SoundId, ReadOnlySpan<float>> listener) => tap.onPlayed += listener;

    public void Play(SoundId id, SoundPlace soundPlace = default)
    {
        if (SoundBank.IsMusic(id))
        {
            if (bank.FindScore(id) is { } score) PlayOnce(id, score);
            return;
        }
        if (bank.Find(id) is not { } sound) return;
        lock (mixLock)
        {
            var hurries = sound.recipe.hurry > 0 && time - lastTimes.GetValueOrDefault(sound, double.MinValue) < sound.recipe.hurry;
            var playingSound = new PlayingSound(sound, Vary(sound.recipe.variation), 1 - soundPlace.distance, soundPlace.side, hurries);
            lastTimes[sound] = time;
            if (MakeRoomFor(playingSound)) playingSounds.Add(playingSound);
            else Dropped?.Invoke(id);
        }
    }

    /// <summary>Pauses or resumes all effects that are playing.</summary>
    public void PauseEffects(bool paused)
    {
        lock (mixLock)
        {
            foreach (var playingSound in playingSounds) playingSound.isPaused = paused;
        }
    }

    /// <summary>Fills the buffer with the next samples: interleaved stereo, from -1 to 1.</summary>
    public void Mix(Span<float> output)
    {
        output.Clear();
        lock (mixLock)
        {
            for (var at = 0; at < output.Length; at += Block) AddTo(output[at..Math.Min(at + Block, output.Length)]);
        }
    }

    /// <summary>Plays a piece of music once, such as a fanfare, and fades out effects whose recipe has <c>leads</c>.</summary>
    private void PlayOnce(SoundId piece, MusicScore score)
    {
        lock (mixLock)
        {
            foreach (var playingSound in playingSounds)
                if (playingSound.sound.recipe.leads) playingSound.End(0.3f);
            music.PlayOnce(piece, score);
        }
    }

    /// <summary>Mixes the next block. While an effect plays whose recipe has <c>leads</c>, effects without it are lowered.</summary>
    private void AddTo(Span<float> block)
    {
        time += block.Length / 2.0 / Synthesizer.SampleRate;
        var isLed = playingSounds.Exists(playingSound => playingSound.isHeard && playingSound.sound.recipe.leads);
        background.Go(isLed ? 0.6f : 1, isLed ? 0.15f : 1.5f, block);
        effectsVolume.Go(Sound.effectsVolume, Turning, block);
        musicVolume.Go(Sound.musicVolume, Turning, block);
        AddEffects(block);
        music.AddTo(block, musicVolume.height * ducking.GetMusicVolume(block), effectsVolume.height, tap);
        foreach (ref var value in block) value *= Gain;
        limiter.Limit(block);
    }

    private void AddEffects(Span<float> block)
    {
        Span<float> inRoom = stackalloc float[block.Length];
        inRoom.Clear();
        for (var i = playingSounds.Count - 1; i >= 0; i--)
        {
            var recipe = playingSounds[i].sound.recipe;
            if (recipe.echoes) silentAt = time + LongestEcho;
            var volume = effectsVolume.height * (recipe.leads ? 1 : background.height);
            if (!tap.Mix(playingSounds[i], recipe.echoes ? inRoom : block, volume)) playingSounds.RemoveAt(i);
        }
        if (time > silentAt) return;
        for (var i = 0; i < block.Length; i++) block[i] += inRoom[i];
        room.Fill(inRoom, block, Echo);
    }

    /// <summary>Ends older or quieter sounds if too many are playing.</summary>
    /// <returns>Whether the new sound may play.</returns>
    private bool MakeRoomFor(PlayingSound playingSound)
    {
        var samePlaying = playingSounds.FindAll(other => other.sound == playingSound.sound && !other.isPaused && !other.isEnding);
        var apart = playingSound.sound.recipe.apart * GlobalRandom.Range(0.5f, 1.5f); // repeats at regular intervals would hum
        if (samePlaying.Exists(other => !other.isWaiting && other.time < apart))
            return playingSound.sound.recipe.isCrowd && Wait(playingSound, samePlaying);
        if (samePlaying.Count >= MaxVoicesPerSound && samePlaying.Find(other => !other.isWaiting) is { } oldest) oldest.End();
        var heard = playingSounds.FindAll(other => other.isHeard);
        if (heard.Count < MaxVoices) return true;
        var softest = heard.MinBy(other => other.loudness)!;
        if (softest.loudness > playingSound.loudness) return false;
        softest.End();
        return true;
    }

    /// <summary>
    /// Delays a copy of a crowd sound by a random time and lowers its volume. Returns false if too many copies are already waiting.
    /// </summary>
    private static bool Wait(PlayingSound playingSound, List<PlayingSound> samePlaying)
    {
        if (samePlaying.Count(other => other.isWaiting) >= MaxWaiting) return false;
        playingSound.Wait(GlobalRandom.Range(0.03f, 0.75f), GlobalRandom.Range(0.6f, 1f));
        return true;
    }

    private static float Vary(float semitones) => MathF.Pow(2, GlobalRandom.Range(-semitones, semitones) / 12);
}
