namespace Server.Economy;

/// <summary>
/// A table of which nobody but the person hears anything. Tests may change it: what matches and other people read is the same for everybody.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class PersonalAttribute : Attribute;
