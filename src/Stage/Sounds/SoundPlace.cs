namespace Stage.Sounds;

/// <summary>Where a sound comes from, as the listener hears it. Most are at the listener's own place.</summary>
/// <param name="distance">From 0 to 1, where nothing is heard any more.</param>
/// <param name="side">From -1, on the left, to 1.</param>
public readonly record struct SoundPlace(float distance, float side);
