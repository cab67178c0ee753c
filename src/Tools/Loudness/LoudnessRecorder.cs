using System.Diagnostics;
using System.Text;
using KX.Content;
using Stage.Sounds;
using VL2.Gameplay;

namespace Tools.Loudness;

/// <summary>Records what the mixer plays, and measures how loud it is: as a whole and for each group of sounds.</summary>
internal sealed class LoudnessRecorder
{
    private const int Block = 256;

    /// <summary>The groups of sounds, by prefixes of their names.</summary>
    private static readonly (string group, string[] names)[] groups =
    [
        ("music", ["music/", "instrument/", "ambience/"]),
        ("fight", ["building/attack", "building/fall", "shot/", "wall/", "march/"]),
        ("captures", ["building/caught", "capture/"]),
        ("losses", ["building/lost"]),
        ("skills", ["skill/"]),
        ("creatures", ["creature/"]),
        ("voices", ["emotion/"]),
        ("weather", ["weather/"]),
        ("orders", ["order/"]),
        ("signals", [""]),
    ];

    private readonly Mixer mixer;

    /// <summary>Mixes the same sounds again without measuring their loudness, to find out how long mixing alone takes.</summary>
    private readonly Mixer plainMixer;
    private readonly bool isByName;
    private readonly bool hasSmallSpeakers;
    private readonly Dictionary<string, Group> found = [];
    private readonly SpeakerSimulation speakers;
    private readonly LoudnessMeter all = new();
    private readonly List<bool> isAttacked = [];
    private readonly List<int> tensions = [];
    private readonly List<double> costs = [];
    private int maxSoldiers;
    private int stepsBack;

    public LoudnessRecorder(SoundBank bank, bool isByName, bool hasSmallSpeakers)
    {
        (this.isByName, this.hasSmallSpeakers, speakers) = (isByName, hasSmallSpeakers, new(hasSmallSpeakers));
        (mixer, plainMixer) = (new(bank), new(bank));
        mixer.Listen((sound, alone) => Find(sound).Measure(alone));
        mixer.Dropped += sound => Find(sound).dropped++;
        Sound.Played += (sound, soundPlace) =>
        {
            Find(sound).played++;
            mixer.Play(sound, soundPlace);
            plainMixer.Play(sound, soundPlace);
        };
        Sound.EffectsPaused += mixer.PauseEffects;
        Sound.EffectsPaused += plainMixer.PauseEffects;
    }

    public List<float> heard { get; } = [];

    /// <param name="battle">The battle being played, if any.</param>
    public void Record(float seconds, GameplayComponent? battle)
    {
        var next = new float[(int)(seconds * Synthesizer.SampleRate) * 2];
        for (var at = 0; at < next.Length; at += Block)
        {
            var block = next.AsSpan(at, int.Min(Block, next.Length - at));
            var wasBehind = mixer.isMusicDucked;
            mixer.Mix(block);
            if (mixer.isMusicDucked && !wasBehind) stepsBack++;
            speakers.Pass(block);
            all.Add(block);
            foreach (var group in found.Values) group.Pass(block.Length);
        }
        heard.AddRange(next);
        var start = Stopwatch.GetTimestamp();
        plainMixer.Mix(next);
        costs.Add(Stopwatch.GetElapsedTime(start).TotalSeconds / seconds);
        isAttacked.Add(battle?.battle.gameplay.points.Exists(point => point.owner == battle.viewer && point.fight.values.attackTimer > 0) == true);
        tensions.Add(Sound.tension);
        if (battle != null) maxSoldiers = int.Max(maxSoldiers, battle.battle.players.players.Sum(player => player.values.army.currentUnitsCount));
    }

    public override string ToString()
    {
        var text = new StringBuilder($"{"LUFS",-28}{"average",10}{"at most",10}{"under attack",14}{"played",8}{"dropped",8}\n");
        text.AppendLine(Describe("all", all, 0, 0));
        foreach (var (name, group) in found.OrderByDescending(pair => pair.Value.meter.average))
            text.AppendLine(Describe(name, group.meter, group.played, group.dropped));
        var usual = costs.Order().SkipLast(costs.Count / 50).Average(); // without the slowest 2 %, which other programs may have delayed
        var shares = Enumerable.Range(0, Sound.MaxTension + 1)
            .Select(level => $"{level}: {100 * tensions.Count(now => now == level) / tensions.Count} %");
        var changes = tensions.Zip(tensions.Skip(1)).Count(pair => pair.First != pair.Second);
        text.AppendLine($"Tension: {string.Join(", ", shares)}, changed {changes} times");
        text.AppendLine($"The music became softer {stepsBack} times, because the effects were loud");
        text.Append($"The mixer took {100 * usual:0.0} % of a core, with up to {maxSoldiers} soldiers");
        return text.ToString();
    }

    /// <summary>
    /// Describes a group of sounds in one line. The third number is the loudness while buildings of <see cref="GameplayComponent.viewer"/> are under
    /// attack.
    /// </summary>
    private string Describe(string name, LoudnessMeter meter, int played, int dropped)
    {
        var moments = meter.moments.ToArray();
        var attacked = moments.Where((_, i) => isAttacked.ElementAtOrDefault(i * isAttacked.Count / moments.Length)).ToArray();
        var then = attacked.Length == 0 ? LoudnessMeter.Silence : 10 * Math.Log10(attacked.Average(moment => Math.Pow(10, moment / 10)));
        return $"{name,-28}{Format(meter.average),10}{Format(meter.loudest),10}{Format(then),14}{played,8}{dropped,8}";
    }

    private static string Format(double loudness) => loudness > LoudnessMeter.Silence ? $"{loudness:0.0}" : "-";

    private Group Find(SoundId sound)
    {
        var name = isByName ? sound.ToString() : groups.First(group => group.names.Any(sound.ToString().StartsWith)).group;
        if (found.TryGetValue(name, out var group)) return group;
        found.Add(name, group = new(new(hasSmallSpeakers)));
        group.meter.Add(new float[heard.Count]); // until now this group was silent
        return group;
    }

    private sealed class Group(SpeakerSimulation speakers)
    {
        private readonly float[] sum = new float[Block];

        public readonly LoudnessMeter meter = new();
        public int played;
        public int dropped;

        public void Measure(ReadOnlySpan<float> alone)
        {
            for (var i = 0; i < alone.Length; i++) sum[i] += alone[i];
        }

        public void Pass(int length)
        {
            var samples = sum.AsSpan(0, length);
            speakers.Pass(samples);
            meter.Add(samples);
            Array.Clear(sum);
        }
    }
}

/// <summary>Simulates speakers. Small ones, as in phones and many laptops, hardly play low frequencies.</summary>
internal sealed class SpeakerSimulation(bool areSmall)
{
    /// <summary>The frequency in hertz below which small speakers get quieter and quieter.</summary>
    private const float LowestOfSmall = 220;

    /// <summary>Two filters in a row for each stereo channel, so that little is left an octave below <see cref="LowestOfSmall"/>.</summary>
    private readonly Filter[] filters = [.. Enumerable.Range(0, 4).Select(_ => Filter.Highpass(LowestOfSmall))];

    /// <param name="samples">Interleaved stereo samples.</param>
    public void Pass(Span<float> samples)
    {
        if (!areSmall) return;
        for (var i = 0; i < samples.Length; i++) samples[i] = filters[i % 2].Next(filters[i % 2 + 2].Next(samples[i]));
    }
}
