using System.Text.Json;

namespace Stage.Sounds;

/// <summary>
/// How a sound is made: layered waves, played once or as the notes of a short tune. Read from a file below content/sounds. The README in
/// content/sounds explains all values.
/// </summary>
public sealed record SoundRecipe
{
    /// <summary>The loudness of the sound's loudest moment at the default volume, as measured by <see cref="LoudnessMeter"/>.</summary>
    public float loudness { get; init; } = -18;

    /// <summary>The random variation of the pitch, in semitones up and down.</summary>
    public float variation { get; init; } = 0.3f;

    /// <summary>The approximate minimum time between two starts of the sound, in seconds. Closer repeats would only make it louder.</summary>
    public float apart { get; init; } = 0.04f;

    /// <summary>Whether a repeat that comes too soon is delayed instead of skipped. Many soldiers then sound like a crowd.</summary>
    public bool isCrowd { get; init; }

    /// <summary>The number of slightly different versions of the sound. If there are several, none is played twice in a row.</summary>
    public int takes { get; init; } = 1;

    /// <summary>If the sound is repeated within this many seconds, it plays twice as fast.</summary>
    public float hurry { get; init; }

    /// <summary>Whether the sound has reverb.</summary>
    public bool echoes { get; init; }

    /// <summary>Whether other effects are softer while the sound plays.</summary>
    public bool leads { get; init; }

    public required Layer[] layers { get; init; }

    /// <summary>Each note plays all layers. By default there is one note, at the pitch of the layers.</summary>
    public Note[] notes { get; init; } = [new()];

    /// <summary>Tunes that replace <see cref="notes"/>. A different one plays each time.</summary>
    public Note[][] tunes { get; init; } = [];

    /// <summary>The notes of every version of the sound.</summary>
    internal Note[][] variants => tunes.Length > 0 ? tunes : [.. Enumerable.Repeat(notes, takes)];

    /// <summary>Throws <see cref="JsonException"/> when the file holds no valid recipe.</summary>
    public static SoundRecipe Read(string file)
    {
        var recipe = SoundFileReader.Read<SoundRecipe>(file);
        var variants = recipe.variants;
        if (recipe.layers.Length == 0 || variants.Length == 0 || variants.Any(notes => notes.Length == 0))
            throw new JsonException("It has no sounds");
        if (!recipe.layers.All(layer => layer.isSound) || variants.Any(notes => notes.Any(note => note.at < 0)))
            throw new JsonException("One of its times is invalid");
        return recipe;
    }
}
