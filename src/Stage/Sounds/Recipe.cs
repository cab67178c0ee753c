using System.Text.Json;

namespace Stage.Sounds;

/// <summary>
/// How a sound is made: voices that sound together, once or as notes of a small tune. Read from a file below content/sounds, whose README explains
/// every value.
/// </summary>
public sealed record Recipe
{
    /// <summary>
    /// How loud its loudest moment is for players who have left the volumes as they were, as <see cref="LoudnessMeter"/> measures it.
    /// </summary>
    public float loudness { get; init; } = -18;

    /// <summary>How far its pitch may vary from one time to the next, in semitones up and down.</summary>
    public float variation { get; init; } = 0.3f;

    /// <summary>About how many seconds pass until the sound can be heard again: sooner it would only be louder.</summary>
    public float apart { get; init; } = 0.04f;

    /// <summary>What comes too soon isn't left out, but heard a moment later, so that many sound like many.</summary>
    public bool isCrowd { get; init; }

    /// <summary>How many takes there are of the sound, each a little different. None is heard twice in a row.</summary>
    public int takes { get; init; } = 1;

    /// <summary>Seconds within which the sound takes half the time when it is heard again.</summary>
    public float hurry { get; init; }

    /// <summary>Whether the sound has an echo, as in a room.</summary>
    public bool echoes { get; init; }

    /// <summary>Whether all other effects step back while the sound is heard.</summary>
    public bool leads { get; init; }

    public required Layer[] layers { get; init; }

    /// <summary>All layers sound for each note; without notes once, as written.</summary>
    public Note[] notes { get; init; } = [new()];

    /// <summary>Instead of notes: several tunes, of which it plays another one each time.</summary>
    public Note[][] tunes { get; init; } = [];

    /// <summary>All tunes that the sound can play.</summary>
    internal Note[][] variants => tunes.Length > 0 ? tunes : [.. Enumerable.Repeat(notes, takes)];

    /// <summary>Throws <see cref="JsonException"/> when the file holds no recipe.</summary>
    public static Recipe Read(string file)
    {
        var recipe = ContentFile.Read<Recipe>(file);
        var variants = recipe.variants;
        if (recipe.layers.Length == 0 || variants.Length == 0 || variants.Any(notes => notes.Length == 0))
            throw new JsonException("Nothing sounds in it");
        if (!recipe.layers.All(layer => layer.isSound) || variants.Any(notes => notes.Any(note => note.at < 0)))
            throw new JsonException("Its times make no sense");
        return recipe;
    }
}
