using KX.Content;

namespace Stage.Sounds;

/// <summary>A sound ready to be played: its recipe and the samples of all its versions.</summary>
internal sealed class RenderedSound
{
    private readonly Random chance = new(); // used only under the mixer's lock, since Random isn't thread-safe
    private readonly float[][] takes;
    private readonly float[][] hurried = [];
    private int last = -1;

    public RenderedSound(SoundId id, SoundRecipe recipe)
    {
        (this.id, this.recipe) = (id, recipe);
        takes = Record(pace: 1);
        if (recipe.hurry > 0) hurried = Record(pace: 2);
    }

    public SoundId id { get; }

    public SoundRecipe recipe { get; }

    /// <summary>Returns one of the versions. If there are several, never returns the same one twice in a row.</summary>
    public float[] ChooseTake(bool hurries = false)
    {
        var next = takes.Length == 1 ? 0 : last < 0 ? chance.Next(takes.Length) : (last + chance.Next(1, takes.Length)) % takes.Length;
        last = next;
        return (hurries ? hurried : takes)[next];
    }

    private float[][] Record(float pace)
        => [.. recipe.variants.Select((_, i) => Synthesizer.Render(recipe, i, pace, isPure: SoundBank.IsOfMusic(id)))];
}
