namespace Stage.Sounds;

/// <summary>Where a sound comes from, relative to the listener. By default it is at the listener.</summary>
/// <param name="distance">From 0 at the listener to 1, where the sound is inaudible.</param>
/// <param name="side">The stereo position, from -1 on the left to 1 on the right.</param>
public readonly record struct SoundPlace(float distance, float side);
