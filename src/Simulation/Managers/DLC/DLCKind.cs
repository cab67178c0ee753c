namespace VL2.Managers.DLC;

/// <summary>The part of the story that a map or hero belongs to.</summary>
public enum DLCKind : byte
{
    Base,
    Episode1,
    Episode2,
    Episode3,
    Episode4,
}
