using System.Collections.Concurrent;
using System.Text.Json;
using KX.Content;
using KX.Engine;

namespace Stage.Sounds;

/// <summary>All sounds, ready to be played, and all music. A file that is missing or broken is reported once and stays silent.</summary>
public sealed class SoundBank
{
    private readonly string folder;
    private readonly ConcurrentDictionary<SoundId, RenderedSound?> sounds = [];
    private readonly ConcurrentDictionary<SoundId, MusicScore?> scores = [];
    private readonly ConcurrentQueue<string> errors = [];

    /// <summary>Renders all sounds from the recipes in a folder and its subfolders. The subfolder "music" contains scores.</summary>
    public SoundBank(string folder)
    {
        this.folder = folder;
        if (!Directory.Exists(folder))
        {
            Report($"{folder}: there is no such folder, so everything is silent");
            return;
        }
        Parallel.ForEach(Directory.EnumerateFiles(folder, "*.json", SearchOption.AllDirectories), Load);
        foreach (var part in scores.Values.SelectMany(score => score?.parts ?? [])) Find(part.sound);
    }

    /// <summary>Errors in sounds and music so far, each with its file.</summary>
    public IReadOnlyCollection<string> Errors => errors;

    internal RenderedSound? Find(SoundId id) => Find(sounds, id);

    /// <summary>Whether the id is that of a piece of music rather than a sound.</summary>
    public static bool IsMusic(SoundId id) => id.ToString().StartsWith("music/");

    /// <summary>Whether the sound is used as an instrument in music.</summary>
    internal static bool IsOfMusic(SoundId id) => id.ToString() is var name && (name.StartsWith("instrument/") || name.StartsWith("ambience/"));

    internal MusicScore? FindScore(SoundId id) => Find(scores, id);

    private T? Find<T>(ConcurrentDictionary<SoundId, T?> all, SoundId id) where T : class => all.GetOrAdd(id, missing =>
    {
        Report($"{Path.Combine(folder, missing + ".json")}: there is no such sound");
        return null;
    });

    private void Load(string file)
    {
        SoundId id = Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/');
        if (IsMusic(id)) Load(file, scores, id, MusicScore.Read);
        else Load(file, sounds, id, file => new RenderedSound(id, SoundRecipe.Read(file)));
    }

    private void Load<T>(string file, ConcurrentDictionary<SoundId, T?> all, SoundId id, Func<string, T> read) where T : class
    {
        all[id] = null;
        try
        {
            all[id] = read(file);
        }
        catch (Exception error) when (error is JsonException or InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Report($"{file}: {error.Message}");
        }
    }

    private void Report(string error)
    {
        errors.Enqueue(error);
        Log.Error(error);
    }
}
