using System.Collections.Concurrent;
using System.Text.Json;
using KX.Content;
using KX.Engine;

namespace Stage.Sounds;

/// <summary>All sounds, ready to be played. Recipes that are missing or broken are reported once and stay silent.</summary>
public sealed class SoundBank
{
    /// <summary>A sound's samples, and how they are to be played.</summary>
    internal sealed record Sample(Recipe recipe, float[] samples);

    private readonly string folder;
    private readonly ConcurrentDictionary<SoundId, Sample?> sounds = [];
    private readonly ConcurrentQueue<string> faults = [];

    /// <summary>Makes all sounds from the recipes in a folder and the folders below it.</summary>
    public SoundBank(string folder)
    {
        this.folder = folder;
        if (!Directory.Exists(folder))
        {
            Report($"{folder}: there is no such folder, so everything is silent");
            return;
        }
        Parallel.ForEach(Directory.EnumerateFiles(folder, "*.json", SearchOption.AllDirectories), Load);
    }

    /// <summary>What was wrong with recipes so far, each with its file.</summary>
    public IReadOnlyCollection<string> Faults => faults;

    internal Sample? Find(SoundId id) => sounds.GetOrAdd(id, missing =>
    {
        Report($"{FileOf(missing)}: there is no such sound");
        return null;
    });

    private string FileOf(SoundId id) => Path.Combine(folder, id + ".json");

    private void Load(string file)
    {
        SoundId id = Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/');
        try
        {
            var recipe = Recipe.Read(file);
            sounds[id] = new Sample(recipe, Synthesizer.Render(recipe));
        }
        catch (Exception error) when (error is JsonException or InvalidDataException or IOException or UnauthorizedAccessException)
        {
            sounds[id] = null;
            Report($"{file}: {error.Message}");
        }
    }

    private void Report(string fault)
    {
        faults.Enqueue(fault);
        Log.Error(fault);
    }
}
