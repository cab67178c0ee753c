using KX;
using KX.Content;
using VL2.Database;
using VL2.Views.Ground;

namespace VL2.Films;

/// <summary>A short story without words, played by the game's own pictures: shots that follow each other.</summary>
public sealed class Film : DataAsset
{
    public Shot[] shots = [];
    public SoundId music;
}

/// <summary>One view of a film, from cut to cut. All times in it are seconds since its beginning.</summary>
public sealed class Shot
{
    public float seconds = 5;

    /// <summary>The set. Places are those of its scenery, with y up.</summary>
    public MapScenery land = null!;

    /// <summary>The place in the middle of the view at the beginning, and the one at the end if the view moves.</summary>
    public Vector2 from;
    public Vector2? to;

    /// <summary>How much of the land is seen from left to right, at the beginning and at the end.</summary>
    public float width = 1300;
    public float? toWidth;

    /// <summary>How the view moves from its beginning to its end.</summary>
    public Ease.Type ease = Ease.Type.InOutSine;

    /// <summary>Words for what the story can't show: mostly none.</summary>
    public LocalizationKey text;
    public Actor[] actors = [];
    public Cue[] cues = [];
}

/// <summary>Somebody or something in a shot.</summary>
public sealed class Actor
{
    public PictureId picture;

    /// <summary>The side whose colours the actor has.</summary>
    public PlayerInfo? owner;
    public float size = 1;

    /// <summary>The part of the actor's picture that lies below its feet.</summary>
    public float feet = 0.14f;

    /// <summary>Limbs of the picture that the actor doesn't have in this shot.</summary>
    public string[] without = [];

    /// <summary>What the actor does, in order.</summary>
    public Step[] steps = [];
}

/// <summary>Where an actor is at a moment, and what they do from then on, until the next step. On the way they walk.</summary>
public sealed class Step
{
    public float at;
    public Vector2 place;

    /// <summary>The height above the ground.</summary>
    public float height;

    /// <summary>The size, where 1 is the actor's own.</summary>
    public float size = 1;

    /// <summary>The angle in degrees.</summary>
    public float angle;

    /// <summary>Looks to the other side than it is painted, as long as it doesn't walk.</summary>
    public bool turned;

    /// <summary>A gesture of the actor's picture, again and again.</summary>
    public string? does;

    /// <summary>The feeling that the actor shows: the name of an emotion, which is heard as well.</summary>
    public string? feels;

    /// <summary>Small things that rise from it all the time, such as notes or snores.</summary>
    public PictureId sheds;
}

/// <summary>Something that happens around the actors.</summary>
public sealed class Cue
{
    public float at;
    public SoundId sound;

    /// <summary>How many units the ground shakes, for a moment.</summary>
    public float shake;
}
