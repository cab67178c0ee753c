using KX;
using KX.Content;

namespace VL2.Gameplay;

/// <summary>What a <see cref="SmallMatch"/> shows again and again.</summary>
public interface IPlot
{
    /// <summary>Seconds of the match that nobody needs to see, since everything is still on its way.</summary>
    float prelude { get; }

    /// <summary>Where one looks at first.</summary>
    Vector2 middle { get; }

    /// <summary>Where something has happened, if it has.</summary>
    Vector2? place { get; }

    /// <summary>Heard when that happens.</summary>
    SoundId sound { get; }

    /// <summary>In the first tick of the match.</summary>
    void Begin();

    /// <summary>Does what is due from one moment to another, in seconds of the match.</summary>
    /// <returns>Whether it is what all were waiting for.</returns>
    bool Advance(float from, float to);
}
