using System.Text.Json;

namespace Stage.Sounds;

/// <summary>
/// How a sound is made: voices that sound together, once or as notes of a small tune. Read from a file below
/// content/sounds, whose README explains every value.
/// </summary>
public sealed record Recipe
{
    /// <summary>The height of its loudest moment, from 0 to 1.</summary>
    public float volume { get; init; } = 0.5f;

    /// <summary>How far its pitch may vary from one time to the next, in semitones up and down.</summary>
    public float variation { get; init; } = 0.3f;

    /// <summary>About so many seconds pass until it can be heard again: sooner it would only be louder.</summary>
    public float apart { get; init; } = 0.04f;

    /// <summary>All other effects step back while it is heard.</summary>
    public bool leads { get; init; }

    public required Layer[] layers { get; init; }

    /// <summary>All layers sound for each note; without notes once, as written.</summary>
    public Note[] notes { get; init; } = [new()];

    /// <summary>Throws <see cref="JsonException"/> when the file holds no recipe.</summary>
    public static Recipe Read(string file)
    {
        var recipe = ContentFile.Read<Recipe>(file);
        if (recipe.layers.Length == 0 || recipe.notes.Length == 0) throw new JsonException("Nothing sounds in it");
        if (!recipe.layers.All(layer => layer.isSound) || recipe.notes.Any(note => note.at < 0)) throw new JsonException("Its times make no sense");
        return recipe;
    }
}

public enum Wave { Sine, Triangle, Saw, Square, Noise }

/// <summary>One of the voices that make up a sound.</summary>
public sealed record Layer
{
    public Wave wave { get; init; }

    /// <summary>In hertz. Noise has none.</summary>
    public float pitch { get; init; } = 440;

    /// <summary>How far the pitch glides until the end, in semitones.</summary>
    public float slide { get; init; }

    /// <summary>Beside the other layers.</summary>
    public float volume { get; init; } = 1;

    /// <summary>Seconds until it begins.</summary>
    public float at { get; init; }

    /// <summary>Seconds from silence to its full height.</summary>
    public float attack { get; init; } = 0.002f;

    /// <summary>Seconds at its full height.</summary>
    public float hold { get; init; }

    /// <summary>Seconds in which it dies away.</summary>
    public float decay { get; init; } = 0.2f;

    /// <summary>Takes away what lies above so many hertz.</summary>
    public float? lowpass { get; init; }

    /// <summary>Takes away what lies below so many hertz.</summary>
    public float? highpass { get; init; }

    internal float length => attack + hold + decay;

    internal bool isSound => at >= 0 && attack >= 0 && hold >= 0 && decay > 0;
}

/// <param name="at">Seconds after the start.</param>
/// <param name="pitch">Semitones above the layers as written.</param>
public sealed record Note(float at = 0, float pitch = 0, float volume = 1);
