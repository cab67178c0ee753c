using KX;
using KX.Content;
using VL2.Database;
using VL2.Views.Ground;

namespace VL2.Films;

/// <summary>A short film. It consists of several shots with the game's own pictures.</summary>
public sealed class Film : DataAsset
{
    public Shot[] shots = [];
    public SoundId music;
}

/// <summary>A shot of a film. All times are in seconds from the start of the shot.</summary>
public sealed class Shot
{
    public float seconds = 5;

    /// <summary>The landscape. Positions are in its coordinates, with the y axis upwards.</summary>
    public MapScenery land = null!;

    /// <summary>The centre of the view at the start of the shot.</summary>
    public Vector2 from;
    public Vector2? to;

    /// <summary>The visible width of the landscape at the start of the shot.</summary>
    public float width = 1300;
    public float? toWidth;

    /// <summary>The easing of the camera's movement.</summary>
    public Ease.Type ease = Ease.Type.InOutSine;

    /// <summary>The text in the lower black bar, such as a title. Most shots have none.</summary>
    public LocalizationKey text;
    public Actor[] actors = [];
    public Cue[] cues = [];
}

/// <summary>A character or object in a shot.</summary>
public sealed class Actor
{
    public PictureId picture;

    /// <summary>The side whose colours are used.</summary>
    public PlayerInfo? owner;
    public float size = 1;

    /// <summary>The part of the picture below the feet, relative to its height.</summary>
    public float feet = 0.14f;

    /// <summary>The names of the parts of the picture that are hidden in this shot.</summary>
    public string[] without = [];

    /// <summary>The actor's steps in chronological order.</summary>
    public Step[] steps = [];
}

/// <summary>
/// What an actor does from a certain time until the next step. Meanwhile, the actor moves from this step's position to the next one's.
/// </summary>
public sealed class Step
{
    public float at;
    public Vector2 place;

    /// <summary>The height above the ground.</summary>
    public float height;

    /// <summary>The scale, relative to the actor's size.</summary>
    public float size = 1;

    /// <summary>The angle in degrees.</summary>
    public float angle;

    /// <summary>Whether the actor is mirrored while not moving to the left or right.</summary>
    public bool turned;

    /// <summary>The name of an animation that is repeated.</summary>
    public string? does;

    /// <summary>The name of the emotion that is shown in a speech bubble.</summary>
    public string? feels;

    /// <summary>The picture of small objects that rise from the actor continuously, such as notes.</summary>
    public PictureId sheds;
}

/// <summary>A sound or other effect in a shot.</summary>
public sealed class Cue
{
    public float at;
    public SoundId sound;

    /// <summary>The strength of a short shake of the camera; 0 for none.</summary>
    public float shake;
}
